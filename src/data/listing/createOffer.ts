import { type Result } from '@/core/api'
import { requestAsUser, type UserSession } from '@/core/query'
import { readId } from '@/core/read'
import { type Offer } from '@/domain/listing'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { archiveOwnOfferViaMobileAdmin } from './offerUpdates'
import { tellListingChanged } from './tellListingChanged'

/** A new listing, by the names that the service gives to its fields. */
export type NewOffer = Offer & { title: string; priceAmount: number }

/** Makes a listing, whose files follow, and gives its id: the same one for the same name, however often it is sent. */
export async function createOffer(offer: NewOffer, name: string, session: UserSession): Promise<Result<number>> {
  const answer = await send(offer, name, session)
  if (answer.ok) tellListingChanged(answer.value)
  else {
    // A refusal may come too late.
    const id = readNewId(answer.data)
    if (id !== null) await archiveOwnOfferViaMobileAdmin(session.token, id)
  }
  return answer
}

/** The id of what was made under this name although nobody heard of it: without an offer the service makes nothing new. */
export const findCreatedOffer = (name: string, session: UserSession) => send({}, name, session)

const send = (offer: Offer, name: string, session: UserSession) =>
  requestAsUser<number>(
    '/api/mobile/v1/offers',
    { method: 'POST', body: offer, headers: { 'Idempotency-Key': name }, read: readNewId },
    session,
  )

const readNewId = (answer: unknown) => readId(extractMobileOfferJson(answer)?.id)
