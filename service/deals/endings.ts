import { type UserRow } from '../accounts/store'
import { notifyWinners } from '../auctions/wins'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { type Outbox, type Push } from '../lib/outbox'
import { type ListingHook, type Service } from '../lib/service'
import { isRelisted, isReservedFor } from '../listings/rules'
import { type ListingRow } from '../listings/store'
import { dealFileUrls } from './dealFiles'
import { pushAboutDeal } from './dealPush'
import { type DealRow, everyDealOf, hasDeletedDeal, isOver, openDealsOn, otherSide } from './store'
import { isVisitAgreed } from './views'

/** Notifies the buyers and auction winners who could still get the home. Others heard when it was reserved. */
export const notifyOfLeaving: ListingHook = (service, listing, before) => {
  const losesHome = (userId: number) =>
    userId !== listing.reservedFor && (before.state !== 'RESERVED' || isReservedFor(before, userId))
  const event = describeLeaving(listing)
  const isFromService = isTakenDown(listing)
  notifyBuyers(service, listing, isFromService ? `${event}: negocjacje są wstrzymane.` : `${event}.`, {
    isFromService,
    losesHome,
  })
  notifyWinners(service, listing, `${event}: Twoja wygrana w licytacji czeka na jej powrót.`, losesHome)
}

export const notifyOfReturn: ListingHook = (service, listing, before) => {
  if (!isRelisted(listing)) return
  const event = 'Ta oferta wróciła na rynek'
  // Only a moderator can have brought back a listing that was taken down.
  notifyBuyers(service, listing, `${event}: możecie negocjować dalej.`, { isFromService: isTakenDown(before) })
  notifyWinners(service, listing, `${event}: Twoja wygrana w licytacji nadal obowiązuje.`)
}

const isTakenDown = ({ publishedAt }: ListingRow) => publishedAt === null

function describeLeaving(listing: ListingRow): string {
  if (isTakenDown(listing)) return 'Moderator zdjął tę ofertę z rynku'
  if (listing.state === 'ACTIVE') return 'Ta oferta wygasła'
  if (listing.state !== 'RESERVED') return 'Właściciel wycofał tę ofertę z rynku'
  return `Właściciel zarezerwował tę ofertę${listing.reservedFor === null ? '' : ' dla kogoś innego'}`
}

function notifyBuyers(
  { db, outbox }: Service,
  { id, userId }: ListingRow,
  body: string,
  { isFromService, losesHome = () => true }: { isFromService: boolean; losesHome?: (buyerId: number) => boolean },
): void {
  for (const deal of openDealsOn(db, id).filter(({ buyerId }) => losesHome(buyerId)))
    pushAboutDeal(outbox, deal, { from: userId, isFromService, kind: 'DEAL_EVENT', body })
}

/** Call before removing a listing. Finished deals stay, with its title. Returns the files to delete. */
export function endDealsOn({ db, outbox }: Service, listing: ListingRow, reason: string): string[] {
  const urls = openDealsOn(db, listing.id).flatMap(deal => {
    notifyOfRemoval(outbox, deal, listing.userId, reason)
    return removeDeal(db, deal)
  })
  db.run('UPDATE deals SET listingTitle = ? WHERE listingId = ?', listing.title, listing.id)
  return urls
}

/** Call before removing an account. Finished deals stay for the other side. Returns the files to delete. */
export const endDealsOf = ({ db, outbox }: Service, userId: number, reason: string): string[] =>
  everyDealOf(db, userId).flatMap(deal => {
    if (!isOver(deal)) notifyOfRemoval(outbox, deal, userId, reason)
    else if (!hasDeletedDeal(db, deal, otherSide(deal, userId))) return []
    return removeDeal(db, deal)
  })

/** Sent without `from`, so that it also reaches a side that has blocked this user. The deal is gone for both. */
const notifyOfRemoval = (outbox: Outbox, deal: DealRow, from: number, reason: string) =>
  notifyOfEnd(outbox, deal, { to: otherSide(deal, from), body: `${reason}: ta transakcja jest zakończona.` })

/**
 * Returns the files to delete. If the home was sold to another buyer, the other side keeps the deal and its
 * explanation.
 */
export function deleteDeal({ db, outbox }: Service, user: UserRow, deal: DealRow): string[] {
  const isSettled = deal.status === 'AGREED' || deal.status === 'FINALIZED' || isVisitAgreed(db, deal)
  const isSoldToAnother = deal.status === 'SOLD_TO_ANOTHER'
  if (isSettled && !isSoldToAnother) throw httpErrors.forbidden('Nie można usunąć transakcji, w której coś uzgodniono.')
  if (isSoldToAnother && !hasDeletedDeal(db, deal, otherSide(deal, user.id))) {
    db.run('UPDATE dealReaders SET hasLeft = 1 WHERE dealId = ? AND userId = ?', deal.id, user.id)
    return []
  }
  const hasBegun = db.one('SELECT 1 FROM dealMessages WHERE dealId = ?', deal.id) !== undefined
  const end = { from: user.id, to: otherSide(deal, user.id), body: `${user.name} kończy rozmowy o tej ofercie.` }
  if (hasBegun && !isOver(deal)) notifyOfEnd(outbox, deal, end)
  return removeDeal(db, deal)
}

function removeDeal(db: Db, { id }: DealRow): string[] {
  const urls = dealFileUrls(db, id)
  db.run('DELETE FROM deals WHERE id = ?', id)
  return urls
}

/** Opens the list of deals, because this deal's chat no longer exists. */
function notifyOfEnd(outbox: Outbox, deal: DealRow, push: Pick<Push, 'to' | 'from' | 'body'>): void {
  const about = { listingId: deal.listingId, tie: 'deal' } as const
  outbox.push({ ...push, title: deal.title, data: { target: 'deals' }, about })
}
