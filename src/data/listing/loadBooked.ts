import { requestAsUser } from '@/core/query'
import { asRecord } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

/** How many bids and visits others count on. */
export type Booked = { bids: number; visits: number }

const nothing: Booked = { bids: 0, visits: 0 }

/** Nobody waits for long for a question. */
const TIMEOUT_MS = 5000

/** What would end with a listing, for its owner and for moderators; nothing where the service doesn't say. */
export async function loadBooked(offerId: number): Promise<Booked> {
  const answer = await requestAsUser(`/api/mobile/v1/offers/${offerId}/booked`, {
    timeoutMs: TIMEOUT_MS,
    read: data => {
      const { bids, visits } = asRecord(data)
      return { bids: readNumberOrZero(bids), visits: readNumberOrZero(visits) }
    },
  })
  return answer.ok ? answer.value : nothing
}
