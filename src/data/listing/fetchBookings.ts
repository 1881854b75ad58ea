import { isUnanswered } from '@/core/api'
import { requestAsUser } from '@/core/query'
import { asRecord } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

/** Open bids and booked visits on a listing. */
export type Bookings = { bids: number; visits: number; isKnown: boolean }

/** A confirmation dialog waits for this. */
const TIMEOUT_MS = 5000

/**
 * The bids and visits that would end with a listing. Only for its owner and moderators. `isKnown` is false if the
 * service can't be reached.
 */
export async function fetchBookings(offerId: number): Promise<Bookings> {
  const answer = await requestAsUser(`/api/mobile/v1/offers/${offerId}/booked`, {
    timeoutMs: TIMEOUT_MS,
    read: data => {
      const { bids, visits } = asRecord(data)
      return { bids: readNumberOrZero(bids), visits: readNumberOrZero(visits), isKnown: true }
    },
  })
  return answer.ok ? answer.value : { bids: 0, visits: 0, isKnown: !isUnanswered(answer) }
}
