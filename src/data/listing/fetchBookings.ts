import { isUnanswered } from '@/core/api'
import { requestAsUser } from '@/core/query'
import { asRecord } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

/** How many bids and visits others count on. */
export type Bookings = { bids: number; visits: number; isKnown: boolean }

/** Nobody waits for long for a question. */
const TIMEOUT_MS = 5000

/** What would end with a listing, for its owner and for moderators; unknown when nobody answers. */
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
