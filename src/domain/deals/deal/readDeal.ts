/*
 * Turns a response of uncertain shape into the viewer's deals. The list is looked up in several
 * places, and its records are read one by one. For each record the parties and the owner are
 * worked out first, because they decide whether the deal concerns the viewer at all; the same
 * values then feed the counterparty and the ownership flag. Many fields are tried under several
 * names, on the listing part before the deal itself.
 */
import { asRecord, firstFilled, isRecord, type JsonRecord, readId, readText, readTime } from '@/core/read'
import { toUpperText } from '@/core/values'

import { readClosedStatus } from '../../listing/lifecycle'
import { offerCover, offerTitle } from '../../listing/offer'
import { readTransactionType } from '../../listing/transaction'
import { resolveMediaUrl } from '../../mediaUrl'
import { readLooseNumber } from '../../numberReaders'
import { type Deal } from './deal'
import { findCounterparty, isOwnersRole, readOwnerId, readParticipantIds, readParty } from './readParties'

/**
 * The viewer's deals in a response; null if it has no list. Administrators also get deals of others, which are left
 * out.
 */
export function readDeals(answer: unknown, viewerId: number): Deal[] | null {
  const { deals, items, data } = asRecord(answer)
  const inner = asRecord(data)
  // The first array wins even if it is empty, so an empty `deals` hides a filled `data.deals`.
  const list = [answer, deals, items, inner.deals, inner.items, data].find(Array.isArray)
  // An empty list gives an empty array, and only a missing list gives null, so callers can tell
  // "no deals" from an unusable answer. Records without a readable id drop out here.
  return list?.map(json => readDeal(json, viewerId)).filter(deal => deal !== null) ?? null
}

function readDeal(json: unknown, viewerId: number): Deal | null {
  if (!isRecord(json)) return null
  const id = readId(json.id)
  if (id === null) return null
  // `??` stops at the first value that isn't null or undefined, so an empty `offer` object still
  // wins over a filled `listing`.
  const offer = asRecord(json.offer ?? json.listing ?? json.property)
  const place = asRecord(offer.location)
  const buyer = readParty(json, 'buyer')
  const seller = readParty(json, 'seller')
  const ownerId = readOwnerId(json, seller)
  const participants = readParticipantIds(json)
  if (isBetweenOthers([buyer.id, seller.id, ownerId], participants, viewerId)) return null
  return {
    id,
    status: toUpperText(firstFilled(json.status, json.dealStatus)),
    acceptedBidId: readId(json.acceptedBidId ?? asRecord(json.acceptedBid).id),
    isListedAgain: json.hasFallenThrough === true,
    isReserved: json.isReserved === true,
    buyer,
    seller,
    counterparty: findCounterparty(json, { buyer, seller, ownerId, viewerId }),
    ownerId,
    isOwner: viewerId === ownerId || viewerId === seller.id || isOwnersRole(json),
    offerId: readId(firstFilled(json.offerId, offer.id, offer.offerId, json.listingId, json.propertyId)),
    title: offerTitle(offer) || readText(json.title),
    city: readText(firstFilled(offer.city, place.city, json.city)),
    district: readText(firstFilled(offer.district, place.district, json.district)),
    rooms: readLooseNumber(offer.rooms ?? offer.roomsCount ?? json.rooms),
    area: readLooseNumber(offer.area ?? offer.metrage ?? json.area),
    transactionType: readTransactionType(offer.transactionType ?? json.transactionType) ?? 'SELL',
    listingClosedAs: readClosedStatus(offer),
    cover: findCover(json),
    unread: Math.max(0, readLooseNumber(json.unread)),
    lastMessage: readText(json.lastMessage),
    updatedAt: readTime(firstFilled(json.updatedAt, json.lastMessageAt)),
    time: readText(json.time),
  }
}

type Ids = readonly (number | null)[]

/** A deal with too little data counts as the viewer's own. A deleted account is a participant without an id. */
function isBetweenOthers(sides: Ids, participants: Ids, viewerId: number): boolean {
  // The set counts a person once, such as an owner who is also the seller. Participants without an
  // id are missing from it, so their number is taken from the list's length. With viewer 7, buyer
  // 3 and participants [3, null], the set has 1 id but the list has 2 entries, so the deal is left
  // out. With seller 3 alone the count is 1, and the deal stays.
  const known = new Set([...sides, ...participants].filter(id => id !== null))
  return Math.max(known.size, participants.length) > 1 && !known.has(viewerId)
}

function findCover(json: JsonRecord): string | null {
  const [offer, listing] = [asRecord(json.offer), asRecord(json.listing)]
  // Unlike `readDeal`, which settles on one listing record, this tries them all, also an offer
  // nested in a listing and the reverse. The deal's own fields come last.
  const records = [offer, listing, asRecord(json.property), asRecord(listing.offer), asRecord(offer.listing), json]
  for (const record of records) {
    const cover = resolveMediaUrl(offerCover(record))
    if (cover) return cover
  }
  return null
}
