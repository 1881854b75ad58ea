import { shownName } from '../accounts/deletedAccount'
import { type UserRow, findUser } from '../accounts/store'
import { type Db } from '../lib/database'
import { mapSafely } from '../lib/records'
import { type Call } from '../lib/routes'
import { iso, isoOrNull, warsawDay } from '../lib/time'
import { isSold } from '../listings/lifecycle'
import { viewerAccess } from '../listings/offer'
import { type ListingRow, findListing, photosOf } from '../listings/store'
import { guest } from '../listings/viewer'
import { countUnread } from './messages'
import { type DealRow, otherSide } from './store'

/** The caller who gets the response. */
export type Reader = Pick<Call<string, UserRow>, 'user' | 'say'>

export function dealForParty(db: Db, deal: DealRow, { user, say }: Reader, now: number) {
  const listing = deal.listingId === null ? undefined : findListing(db, deal.listingId)
  const last = db.one<{ content: string; createdAt: number }>(
    'SELECT content, createdAt FROM dealMessages WHERE dealId = ? ORDER BY id DESC LIMIT 1',
    deal.id,
  )
  const knowsContact = deal.status === 'FINALIZED' || isVisitAgreed(db, deal)
  const party = (id: number) => {
    const { name, image, email, phone } = findUser(db, id)!
    const contact = knowsContact || id === user.id ? { email, phone } : { email: null, phone: null }
    return { id, name: shownName(id, name, say), image, ...contact }
  }
  return {
    id: deal.id,
    status: deal.status,
    acceptedBidId: deal.acceptedBidId,
    hasFallenThrough: hasFallenThrough(db, deal, listing),
    isReserved: listing?.reservedFor === deal.buyerId,
    title: deal.title,
    offerId: deal.listingId,
    offer: listing ? offerOf(listing, user.id, now) : null,
    buyerId: deal.buyerId,
    sellerId: deal.sellerId,
    buyer: party(deal.buyerId),
    seller: party(deal.sellerId),
    otherParty: party(otherSide(deal, user.id)),
    myRole: user.id === deal.buyerId ? 'BUYER' : 'SELLER',
    unread: countUnread(db, deal, user.id),
    lastMessage: last?.content ?? null,
    lastMessageAt: isoOrNull(last?.createdAt ?? null),
    createdAt: iso(deal.createdAt),
    updatedAt: iso(deal.updatedAt),
    time: shortTime(deal.updatedAt, now),
  }
}

/** Whether the sale in this deal fell through, or the sale to another buyer that ended it. */
const hasFallenThrough = (db: Db, deal: DealRow, listing: ListingRow | undefined) =>
  deal.status === 'SOLD_TO_ANOTHER' ? listing !== undefined && !isSold(db, listing) : Boolean(deal.hasFallenThrough)

const offerOf = (listing: ListingRow, partyId: number, now: number) => {
  const { id, userId, title, city, district, rooms, area, transactionType } = listing
  const { status } = viewerAccess(listing, { ...guest, userId: partyId, dealtListings: new Set([id]) }, now)
  // A damaged photo list mustn't hide the deal.
  const [photos = []] = mapSafely('listing', [listing], photosOf)
  const imageUrl = photos[0] ?? null
  return { id, userId, status, title, city, district, rooms, area, transactionType, imageUrl }
}

/** Leaves out the listing's id, because the listing page would take this deal for the administrator's own. */
export const dealForAdmin = (db: Db, { id, listingId, status, ...deal }: DealRow) => ({
  id,
  title: listingId === null ? deal.title : `${deal.title} #${listingId}`,
  status,
  createdAt: iso(deal.createdAt),
  updatedAt: iso(deal.updatedAt),
  participants: [deal.buyerId, deal.sellerId].map(userId => ({ id: userId, name: findUser(db, userId)!.name })),
  unread: 0,
})

export const isVisitAgreed = (db: Db, { id }: DealRow) =>
  db.one("SELECT 1 FROM dealAppointments WHERE dealId = ? AND state = 'ACCEPTED'", id) !== undefined

const inWarsaw = (options: Intl.DateTimeFormatOptions) =>
  new Intl.DateTimeFormat('pl-PL', { timeZone: 'Europe/Warsaw', ...options })
const hourFormat = inWarsaw({ hour: '2-digit', minute: '2-digit' })
const dayFormat = inWarsaw({ day: '2-digit', month: '2-digit' })

/** "14:05" today, "12.03" on other days. Apps show this text unchanged in every language. */
const shortTime = (time: number, now: number) =>
  (warsawDay(time) === warsawDay(now) ? hourFormat : dayFormat).format(time)
