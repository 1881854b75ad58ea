import { type Result } from '@/core/api'
import { fetchAnswer, requestAsUser, type UserSession } from '@/core/query'
import { readId } from '@/core/read'
import { type Offer } from '@/domain/listing'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { archiveOwnOfferViaMobileAdmin } from './offerUpdates'
import { invalidateListing } from './invalidateListing'

const OFFERS_PATH = '/api/mobile/v1/offers'

/** A new listing, by the names that the service gives to its fields. */
export type NewOffer = Offer & { title: string; priceAmount: number }

/** Makes a listing, whose files follow, and gives its id: the same one for the same name, however often it is sent. */
export async function createOffer(offer: NewOffer, name: string, session: UserSession): Promise<Result<number>> {
  const answer = await requestAsUser<number>(
    OFFERS_PATH,
    { method: 'POST', body: offer, headers: { 'Idempotency-Key': name }, read: readNewId },
    session,
  )
  if (answer.ok) invalidateListing(answer.value)
  else {
    // A refusal may come too late.
    const id = readNewId(answer.data)
    if (id !== null) await archiveOwnOfferViaMobileAdmin(session.token, id)
  }
  return answer
}

/** The id of the listing that was made under this name although its answer got lost. Null if none was made. */
export async function findCreatedOffer(name: string, session: UserSession): Promise<Result<number | null>> {
  const answer = await fetchAnswer(OFFERS_PATH, name, session)
  return answer.ok ? { ok: true, value: readNewId(answer.value) } : answer
}

const readNewId = (answer: unknown) => readId(extractMobileOfferJson(answer)?.id)
