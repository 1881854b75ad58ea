import { type Result } from '@/core/api'
import { forgetTries, requestOnce, type UserSession } from '@/core/query'
import { readId } from '@/core/read'
import { type Offer } from '@/domain/listing'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { archiveOwnOfferViaMobileAdmin } from './offerUpdates'
import { tellListingChanged } from './tellListingChanged'

const PATH = '/api/mobile/v1/offers'

/** A new listing, by the names that the service gives to its fields. */
export type NewOffer = Offer & { title: string; priceAmount: number }

/** Makes a listing, whose files follow, and gives its id. */
export async function createOffer(offer: NewOffer, session: UserSession): Promise<Result<number>> {
  const readNewId = (answer: unknown) => readId(extractMobileOfferJson(answer)?.id)
  const call = { method: 'POST', body: offer, isPatient: true, timeoutMs: 30_000, read: readNewId } as const
  const answer = await requestOnce<number>(PATH, call, session)
  if (answer.ok) tellListingChanged(answer.value)
  else {
    // A refusal may come too late.
    const id = readNewId(answer.data)
    if (id !== null) await archiveOwnOfferViaMobileAdmin(session.token, id)
  }
  return answer
}

/** What was made has been withdrawn: the same offer makes another listing, or its photos would go to the old one. */
export const forgetCreatedOffers = () => forgetTries(PATH)
