import { isUnanswered } from '@/core/api'
import { requestAsUser } from '@/core/query'
import { asRecord, readText } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

/** Open bids and booked visits on a listing, and the name of the buyer for whom it is reserved, or empty. */
export type Bookings = { bids: number; visits: number; reservedFor: string; isKnown: boolean }

/** A confirmation dialog waits for this. */
const TIMEOUT_MS = 5000

/**
 * What would end with a listing, or with its sale or reservation in the deal `dealId`. Only for its owner and
 * moderators. `isKnown` is false if the service can't be reached.
 */
export async function fetchBookings(offerId: number, dealId?: number | null): Promise<Bookings> {
  const answer = await requestAsUser(`/api/mobile/v1/offers/${offerId}/booked${dealId ? `?dealId=${dealId}` : ''}`, {
    timeoutMs: TIMEOUT_MS,
    read: data => {
      const { bids, visits, reservedFor } = asRecord(data)
      return {
        bids: readNumberOrZero(bids),
        visits: readNumberOrZero(visits),
        reservedFor: readText(reservedFor),
        isKnown: true,
      }
    },
  })
  return answer.ok ? answer.value : { bids: 0, visits: 0, reservedFor: '', isKnown: !isUnanswered(answer) }
}
