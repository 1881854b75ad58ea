import { asRecord, isRecord } from '@/core/read'
import { type Offer } from '@/domain/listing'

/** The listing in a response, however it is wrapped. */
export function extractMobileOfferJson(body: unknown): Offer | null {
  if (!isRecord(body)) return null
  const data = asRecord(body.data)
  const offer = [body.offer, data.offer].find(isRecord)
  return offer ?? [data, body].find(({ id }) => id !== undefined && id !== null) ?? null
}
