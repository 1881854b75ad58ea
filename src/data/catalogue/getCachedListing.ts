import { queryClient, userQueryCache } from '@/core/query'
import {
  isListingClosed,
  type Listing,
  type Offer,
  type OwnListing,
  readListing,
  readOwnListing,
} from '@/domain/listing'

import { catalogueKey, ownListingsKey } from './keys'

type Listings = readonly Listing[]

/** From the cached catalogue or the user's own listings, without a request. */
export function getCachedListing(id: number): Listing | undefined {
  const lists = [queryClient.getQueryData<Listings>(catalogueKey), userQueryCache<Listings>(...ownListingsKey).get()]
  for (const list of lists) {
    const listing = list?.find(known => known.id === id)
    if (listing) return listing
  }
}

/** Updates the listing in all cached lists. A closed one leaves the catalogue. */
export function replaceCachedListing(record: Offer) {
  queryClient.setQueryData<Listings>(
    catalogueKey,
    known => known && replace(known, readListing(record)).filter(shown => !isListingClosed(shown)),
  )
  userQueryCache<readonly OwnListing[]>(...ownListingsKey).update(known => replace(known, readOwnListing(record)))
}

const replace = <Known extends Listing>(listings: readonly Known[], changed: Known | null) =>
  changed ? listings.map(known => (known.id === changed.id ? changed : known)) : listings
