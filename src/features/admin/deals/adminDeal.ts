/*
 * Turns the service's answer about deals into sorted rows, tolerating several shapes of the same
 * data. `readAdminDeals` finds the array, `readDeal` maps one entry, and the helpers below it
 * search alternative fields for the listing and the parties. Missing data ends in null, 0 or a
 * fallback text, so an incomplete deal still gets a row.
 */
import { asRecord, firstPresent, isRecord, type JsonRecord, readId, readText } from '@/core/read'

import { readMoment } from '../shared/warsawTime'

/** A deal room in the administrators' list, which includes those of other users. */
export type AdminDeal = {
  /** React key: the service's id, if there is one. */
  key: string
  /** Null for a deal that can't be opened. */
  id: number | null
  title: string
  status: string
  offerId: number | null
  parties: string
  /** 0 for a deal without a date. */
  changedAt: number
}

/** Newest first. */
export function readAdminDeals(answer: unknown, viewerId: number): readonly AdminDeal[] | null {
  const { deals } = asRecord(answer)
  // The array may be under `deals` or be the answer itself. With neither, the result is null,
  // unlike the empty list for no deals.
  const list = [deals, answer].find(Array.isArray)
  // `index` is the position before sorting. Sorting changes the array made by `map`, not the
  // answer.
  return list?.map((deal, index) => readDeal(asRecord(deal), index, viewerId)).sort(newestFirst) ?? null
}

const newestFirst = (a: AdminDeal, b: AdminDeal) => b.changedAt - a.changedAt

function readDeal(deal: JsonRecord, index: number, viewerId: number): AdminDeal {
  const id = readId(deal.id)
  return {
    key: id === null ? `without id ${index}` : String(id),
    id,
    title: readText(deal.title),
    status: readText(deal.status),
    offerId: findOfferId(deal),
    parties: describeParties(deal, viewerId),
    changedAt: readMoment(firstPresent(deal.updatedAt, deal.createdAt, deal.time)) || 0,
  }
}

/** For deals between others, only the title contains the listing's id. */
function findOfferId({ offerId, offer, propertyId, listingId, title }: JsonRecord): number | null {
  // One field is chosen first and then read. If it is unreadable, the title comes next, not the
  // other fields: `offerId: 'brak'` with "Dom #245" gives 245.
  const named = readId(firstPresent(offerId, asRecord(offer).id, propertyId, listingId))
  return named ?? readId(/#(\d{1,12})/.exec(readText(title))?.[1])
}

const NOBODY = ['', 'unknown', 'null', 'undefined']
const MAX_NAMES = 4
const MAX_IDS = 3

function describeParties(deal: JsonRecord, viewerId: number): string {
  const { otherParty, counterparty, otherUserName, buyer, seller, participants } = deal
  const others = Array.isArray(participants) ? participants.filter(isRecord) : []
  const names = [
    asRecord(otherParty).name,
    asRecord(counterparty).name,
    otherUserName,
    asRecord(buyer).fullName,
    asRecord(seller).fullName,
    ...others.map(({ fullName, name, displayName }) => fullName || name || displayName),
  ]
    .map(readText)
    .filter(name => !NOBODY.includes(name.toLowerCase()))
  // Ids are used only if no name is left. Repeats go before the limit applies: A, B, A, C, D, E
  // gives "A • B • C • D".
  if (names.length > 0) return [...new Set(names)].slice(0, MAX_NAMES).join(' • ')

  const { buyerId, sellerId, otherUserId, counterpartyId, partnerId } = deal
  const ids = [
    ...[buyerId, sellerId, otherUserId, counterpartyId, partnerId],
    ...others.map(({ id, userId }) => id ?? userId),
  ]
    .map(readId)
    .filter(id => id !== null && id !== viewerId)
  return (
    [...new Set(ids)]
      .slice(0, MAX_IDS)
      .map(id => `#${id}`)
      .join(' • ') || 'Brak danych uczestników'
  )
}
