import { request, type Result } from '@/core/api'
import { asRecord, readText } from '@/core/read'
import { PUBLICATION_MS } from '@/domain/listing'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { invalidateListing } from './invalidateListing'

/**
 * Puts the user's ended listing back on the market. A sold one is refused with the code "SOLD" unless `saleFellThrough`
 * is set.
 */
export async function activateOfferPublication(
  token: string,
  id: number,
  body: { saleFellThrough?: true } = {},
): Promise<Result> {
  const answer = await request(`/api/mobile/v1/offers/${id}/activate`, { method: 'POST', body, token })
  if (!answer.ok) {
    // A refusal may change the listing, too: after "IN_REVIEW" it waits for a moderator.
    invalidateListing(id)
    return answer
  }
  const { endsAt } = asRecord(asRecord(answer.value).publication)
  const expiresAt = readText(endsAt) || new Date(Date.now() + PUBLICATION_MS).toISOString()
  invalidateListing(id, { ...extractMobileOfferJson(answer.value), status: 'ACTIVE', expiresAt })
  return answer
}
