import { queryClient } from '@/core/query'
import { replaceCachedListing } from '@/data/catalogue'
import { type Offer } from '@/domain/listing'

import { listingKey } from './listingRecord'

/**
 * Call after every change of a listing at the service: all screens show its current state. `saved` has fields from the
 * response, which show at once; the rest is refetched.
 */
export function invalidateListing(id: number, saved: Offer | null = null) {
  const queryKey = listingKey(id)
  // The guests' copy must not get fields that only the owner may see, and a cached "not found" may be outdated.
  queryClient.removeQueries({ queryKey: ['listing', id], exact: true, type: 'inactive' })
  if (queryClient.getQueryData(queryKey) === undefined) {
    queryClient.removeQueries({ queryKey, exact: true, type: 'inactive' })
  }
  if (saved) queryClient.setQueryData<Offer>(queryKey, known => known && { ...known, ...saved })
  void queryClient.invalidateQueries({ queryKey, exact: true })
  const record = { ...queryClient.getQueryData<Offer>(queryKey), ...saved, id }
  // A response may have only the changed fields: lists can't show that, and wait for their own refetch.
  if (saved && 'title' in record && 'price' in record) replaceCachedListing(record)
  invalidateListings()
}

/** For changes that may affect any listing: refetches every query that shows some. */
export const invalidateListings = () =>
  void queryClient.invalidateQueries({ predicate: ({ meta }) => meta?.showsListings === true })
