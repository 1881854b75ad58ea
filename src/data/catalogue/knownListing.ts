import { queryClient, userAnswer } from '@/core/query'
import { isListingClosed, type Listing } from '@/domain/listing'

import { catalogueKey, ownListingsKey } from './keys'

type Listings = readonly Listing[]

/** The listing as the map or the user's own list has it; nobody is asked. */
export function knownListing(id: number): Listing | undefined {
  const lists = [queryClient.getQueryData<Listings>(catalogueKey), userAnswer<Listings>(...ownListingsKey).get()]
  for (const list of lists) {
    const listing = list?.find(known => known.id === id)
    if (listing) return listing
  }
}

/** Shows a changed listing in the lists that hold it. One that has ended leaves the market. */
export function replaceKnownListing(listing: Listing) {
  const replace = (listings: Listings) => listings.map(known => (known.id === listing.id ? listing : known))
  queryClient.setQueryData<Listings>(
    catalogueKey,
    known => known && replace(known).filter(shown => !isListingClosed(shown)),
  )
  userAnswer<Listings>(...ownListingsKey).change(replace)
}
