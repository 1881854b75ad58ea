import { queryClient } from '@/core/query'
import { replaceKnownListing } from '@/data/catalogue'
import { type Offer } from '@/domain/listing'

import { listingKey } from './listingRecord'

/**
 * After every change of a listing at the service, whoever made it: all screens show it as it is now. `saved` is what the
 * service's answer says of the listing; the rest is asked for anew.
 */
export function tellListingChanged(id: number, saved: Offer | null = null) {
  for (const key of [listingKey(id), ['listing', id]]) {
    if (saved) queryClient.setQueryData<Offer>(key, known => known && { ...known, ...saved })
    void queryClient.invalidateQueries({ queryKey: key, exact: true })
  }
  const record = { ...queryClient.getQueryData<Offer>(listingKey(id)), ...saved, id }
  // An answer may hold nothing but the changed fields: lists wait for their own then.
  if (saved && 'title' in record && 'price' in record) replaceKnownListing(record)
  renewListings()
}

/** After a change of nobody knows which listings: all that shows any is asked for anew. */
export const renewListings = () =>
  void queryClient.invalidateQueries({ predicate: ({ meta }) => meta?.showsListings === true })
