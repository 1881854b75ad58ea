import { queryClient } from '@/core/query'
import { replaceCachedListing } from '@/data/catalogue'
import { type Offer } from '@/domain/listing'

import { listingKey } from './listingRecord'

/**
 * After every change of a listing at the service, whoever made it: all screens show it as it is now. `saved` is what the
 * service's answer says of the listing; the rest is asked for anew.
 */
export function invalidateListing(id: number, saved: Offer | null = null) {
  const queryKey = listingKey(id)
  // What the owner may see must not reach the copy of guests, and "no such listing" may no longer be true.
  queryClient.removeQueries({ queryKey: ['listing', id], exact: true, type: 'inactive' })
  if (queryClient.getQueryData(queryKey) === undefined) {
    queryClient.removeQueries({ queryKey, exact: true, type: 'inactive' })
  }
  if (saved) queryClient.setQueryData<Offer>(queryKey, known => known && { ...known, ...saved })
  void queryClient.invalidateQueries({ queryKey, exact: true })
  const record = { ...queryClient.getQueryData<Offer>(queryKey), ...saved, id }
  // An answer may hold nothing but the changed fields: lists wait for their own then.
  if (saved && 'title' in record && 'price' in record) replaceCachedListing(record)
  invalidateListings()
}

/** After a change of nobody knows which listings: all that shows any is asked for anew. */
export const invalidateListings = () =>
  void queryClient.invalidateQueries({ predicate: ({ meta }) => meta?.showsListings === true })
