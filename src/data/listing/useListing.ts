import { useMemo } from 'react'

import { type Failure } from '@/core/api'
import { memoizeWeak } from '@/core/memo'
import { shareIfEqual, useServiceQuery } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { getCachedListing } from '@/data/catalogue'
import { type Listing, type ListingDetails, type Offer, readListingDetails } from '@/domain/listing'

import { fetchListing, listingKey } from './listingRecord'

export type ListingAnswer = {
  /** Available at once if a cached list has it. Null while nothing is known. */
  listing: Listing | null
  /** All fields, once the listing's own record has loaded. */
  details: ListingDetails | null
  /** Why there are no details; "unknownPath" when the service has no such listing, or has it no longer. */
  failure: Failure | null
  reload: () => Promise<unknown>
}

/** For a URL without a valid listing id. */
const noSuchListing: Failure = { kind: 'unknownPath', status: 404 }

// Wrapped in an object, because a record without an id reads as null.
const readDetails = memoizeWeak((record: Offer) => ({ details: readListingDetails(record) }))

/** One listing in any state, refetched each time the screen gains focus, and every `refetchInterval`. */
export function useListing(
  id: number | null,
  { refetchInterval = false }: { refetchInterval?: number | false } = {},
): ListingAnswer {
  const userId = useAuthStore(state => state.user?.id)
  const { data, error, refetch } = useServiceQuery<Offer>({
    key: listingKey(id, userId),
    load: signal => fetchListing(id!, signal),
    structuralSharing: shareIfEqual,
    // A missing listing is searched for in all lists, which is too much for a poll.
    refetchInterval: (_, failure) => failure?.kind !== 'unknownPath' && refetchInterval,
    enabled: id !== null,
  })
  const details = data ? readDetails(data).details : null
  // Read once: after that the page shows the listing's own record, and needn't follow the lists.
  // eslint-disable-next-line react-hooks/exhaustive-deps -- another user knows other listings
  const known = useMemo(() => (id === null ? undefined : getCachedListing(id)), [id, userId])
  const failure = id === null ? noSuchListing : error
  // Known details stay after a failure, unless the listing is gone.
  const isEnough = details !== null && failure?.kind !== 'unknownPath'
  return { listing: details ?? known ?? null, details, failure: isEnough ? null : failure, reload: () => refetch() }
}
