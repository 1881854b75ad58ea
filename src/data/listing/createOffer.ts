import { type Failure, isLost, request, type Result } from '@/core/api'
import { runAfterOutage } from '@/core/connection'
import { type UserSession } from '@/core/query'
import { readId } from '@/core/read'
import { isListingClosed, type Listing, type Offer, readListingList } from '@/domain/listing'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { archiveOwnOfferViaMobileAdmin } from './offerUpdates'
import { tellListingChanged } from './tellListingChanged'

/** The service may make it live at once, and tell everybody who waits for one like it. */
const TIMEOUT_MS = 60_000

/** A new listing, by the names that the service gives to its fields. */
export type NewOffer = Offer & { title: string; priceAmount: number }

/** Listings that may exist without anybody having heard of it, and whose they are. */
let unconfirmed: { userId: number; offer: NewOffer }[] = []

/** Makes a listing, whose files follow, and gives its id. Whatever a failure leaves on the market is withdrawn. */
export async function createOffer(offer: NewOffer, session: UserSession): Promise<Result<number>> {
  await withdrawUnconfirmed(session)
  const answer = await request('/api/mobile/v1/offers', {
    method: 'POST',
    body: offer,
    token: session.token,
    timeoutMs: TIMEOUT_MS,
    read: body => extractMobileOfferJson(body),
  })
  const saved = answer.ok ? answer.value : extractMobileOfferJson(answer.data)
  const id = readId(saved?.id)
  if (answer.ok && id !== null) {
    tellListingChanged(id, saved)
    return { ok: true, value: id }
  }
  const failure: Failure = answer.ok ? { kind: 'broken', status: 200 } : answer
  if (id !== null) await withdrawOffer(id, session)
  else if (isLost(failure)) {
    unconfirmed.push({ userId: session.userId, offer })
    await withdrawUnconfirmed(session)
  }
  return { ok: false, ...failure }
}

/** Takes back a listing that couldn't be completed; without a connection, as soon as there is one again. */
export async function withdrawOffer(id: number, { token }: UserSession): Promise<boolean> {
  const isWithdrawn = await archiveOwnOfferViaMobileAdmin(token, id)
  if (!isWithdrawn) runAfterOutage(() => void archiveOwnOfferViaMobileAdmin(token, id))
  return isWithdrawn
}

/** After a lost answer. Without a connection it has to wait for the next try. */
async function withdrawUnconfirmed({ userId, token }: UserSession) {
  const own = unconfirmed.filter(entry => entry.userId === userId)
  if (own.length === 0) return
  const answer = await request(`/api/mobile/v1/offers?includeAll=true&userId=${userId}`, {
    token,
    read: readListingList,
  })
  if (!answer.ok) return
  const left = answer.value.filter(listing => own.some(({ offer }) => isLeftFrom(offer, listing)))
  const withdrawn = await Promise.all(left.map(({ id }) => archiveOwnOfferViaMobileAdmin(token, id)))
  // What isn't there yet may still come: the service was slow when the answer was given up.
  if (withdrawn.every(Boolean))
    unconfirmed = unconfirmed.filter(entry => !left.some(listing => isLeftFrom(entry.offer, listing)))
}

/** No listing that was published as a whole is without a photo. */
const isLeftFrom = ({ title, priceAmount }: NewOffer, listing: Listing): boolean =>
  !isListingClosed(listing) && !listing.cover && listing.title === title.trim() && listing.price.amount === priceAmount
