import { useMemo } from 'react'

import { type Failure } from '@/core/api'
import { memoizeWeak } from '@/core/memo'
import { shareIfEqual, useServiceQuery } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { getCachedListing } from '@/data/catalogue'
import { type Listing, type ListingDetails, type Offer, readListingDetails } from '@/domain/listing'

import { listingKey, fetchListing } from './listingRecord'

export type ListingAnswer = {
  /** What lists know of it is there at once. Null while nothing is known. */
  listing: Listing | null
  /** All of it, once its own record has come. */
  details: ListingDetails | null
  /** Why there are no details; "unknownPath" when the service has no such listing, or has it no longer. */
  failure: Failure | null
  reload: () => Promise<unknown>
}

/** For an address that names no listing. */
const noSuchListing: Failure = { kind: 'unknownPath', status: 404 }

// A record without an id reads as none.
const readDetails = memoizeWeak((record: Offer) => ({ details: readListingDetails(record) }))

/** One listing, in whatever state it is. It is read again each time the screen gains the focus, and `refetchInterval`. */
export function useListing(
  id: number | null,
  { refetchInterval = false }: { refetchInterval?: number | false } = {},
): ListingAnswer {
  const userId = useAuthStore(state => state.user?.id)
  const { data, error, refetch } = useServiceQuery<Offer>({
    key: listingKey(id, userId),
    load: signal => fetchListing(id!, signal),
    structuralSharing: shareIfEqual,
    // One that has gone is looked for in all lists, which is too much for a poll.
    refetchInterval: (_, failure) => failure?.kind !== 'unknownPath' && refetchInterval,
    enabled: id !== null,
  })
  const details = data ? readDetails(data).details : null
  // Lists change while the page is open: the one that it was opened from has said enough.
  // eslint-disable-next-line react-hooks/exhaustive-deps -- another user knows other listings
  const known = useMemo(() => (id === null ? undefined : getCachedListing(id)), [id, userId])
  const failure = id === null ? noSuchListing : error
  // What is known stays on the page, unless the service says that the listing has gone.
  const isEnough = details !== null && failure?.kind !== 'unknownPath'
  return { listing: details ?? known ?? null, details, failure: isEnough ? null : failure, reload: () => refetch() }
}
