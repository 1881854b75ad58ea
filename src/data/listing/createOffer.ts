import { type Result } from '@/core/api'
import { fetchAnswer, requestAsUser, type UserSession } from '@/core/query'
import { readId } from '@/core/read'
import { type Offer } from '@/domain/listing'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { invalidateListing } from './invalidateListing'
import { archiveOwnOfferViaMobileAdmin } from './offerUpdates'

const OFFERS_PATH = '/api/mobile/v1/offers'

/** A new listing, with the service's field names. */
export type NewOffer = Offer & { title: string; priceAmount: number }

/** Creates a listing, still without files, and returns its id. `name` is the idempotency key. */
export async function createOffer(offer: NewOffer, name: string, session: UserSession): Promise<Result<number>> {
  const answer = await requestAsUser<number>(
    OFFERS_PATH,
    { method: 'POST', body: offer, headers: { 'Idempotency-Key': name }, read: readNewId },
    session,
  )
  if (answer.ok) invalidateListing(answer.value)
  else {
    // The listing may have been created despite the error.
    const id = readNewId(answer.data)
    if (id !== null) await archiveOwnOfferViaMobileAdmin(session.token, id)
  }
  return answer
}

/** Id of a listing that was created although the response got lost. Null if none was. */
export async function findCreatedOffer(name: string, session: UserSession): Promise<Result<number | null>> {
  const answer = await fetchAnswer(OFFERS_PATH, name, session)
  return answer.ok ? { ok: true, value: readNewId(answer.value) } : answer
}

const readNewId = (answer: unknown) => readId(extractMobileOfferJson(answer)?.id)
