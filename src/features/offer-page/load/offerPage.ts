import { type Listing, type ListingDetails } from '@/domain/listing'
import { type PublicProfile } from '@/domain/profiles'
import { createPageContext } from '@/ui'

/** The listing that the page shows. */
export type OfferPage = {
  /** Available at once if the map has loaded it. */
  listing: Listing
  /** Null while loading. */
  details: ListingDetails | null
  isOwner: boolean
  sellerId: number | null
  /** The seller's public profile; undefined while loading and after a failure. */
  seller: PublicProfile | undefined
  isSellerLoading: boolean
  title: string
  /** Never empty once the details are there. */
  photos: readonly string[]
  /** One handler for the hero and all photos of the strip. */
  openGallery: (index: number) => void
}

export const [OfferPageContext, useOfferPage] = createPageContext<OfferPage>('the page of a listing')
