import { type Listing, type ListingDetails } from '@/domain/listing'
import { type PublicProfile } from '@/domain/profiles'
import { createPageContext } from '@/ui'

/** The listing that the page shows. */
export type OfferPage = {
  /** What the map knew is there at once. */
  listing: Listing
  /** The rest; null until it has come. */
  details: ListingDetails | null
  isOwner: boolean
  sellerId: number | null
  /** What everybody may know of the seller; undefined until it has come, and where it can't be had. */
  seller: PublicProfile | undefined
  isSellerLoading: boolean
  title: string
  /** Never empty once the details are there. */
  photos: readonly string[]
  /** One handler for the hero and all photos of the strip. */
  openGallery: (index: number) => void
}

export const [OfferPageContext, useOfferPage] = createPageContext<OfferPage>('the page of a listing')
