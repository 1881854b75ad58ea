import { type User } from '../accounts/store'
import { notifyWinners } from '../auctions/wins'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { type Outbox, type Push } from '../lib/outbox'
import { type ListingHook, type Service } from '../lib/service'
import { isRelisted } from '../listings/rules'
import { type Listing } from '../listings/store'
import { dealFileUrls } from './dealFiles'
import { pushAboutDeal } from './dealPush'
import { type Deal, everyDealOf, hasDeletedDeal, isOver, openDealsOn, otherSide } from './store'
import { isVisitAgreed } from './views'

/** A takedown by a moderator pauses deals and wins, but doesn't end them. */
export function notifyOfTakedown(service: Service, listing: Listing): void {
  const event = 'Moderator zdjął tę ofertę z rynku'
  notifyBuyers(service, listing, `${event}: negocjacje są wstrzymane.`, { isOurs: true })
  notifyWinners(service, listing, `${event}: ${WIN_WAITS}`)
}

/** For deals and wins that stay open when the owner withdraws the listing. `closeSale` notifies those that it ends. */
export function notifyOfWithdrawal(service: Service, listing: Listing): void {
  const event = 'Właściciel wycofał tę ofertę z rynku'
  notifyBuyers(service, listing, `${event}.`)
  notifyWinners(service, listing, `${event}: ${WIN_WAITS}`)
}

/**
 * For buyers who negotiate on. After an agreed visit they read it in the chat, where the owner's app posts for whom the
 * home is reserved.
 */
export function notifyOfReservation({ db, outbox }: Service, { id, userId }: Listing): void {
  const body = 'Właściciel zarezerwował tę ofertę.'
  for (const deal of openDealsOn(db, id).filter(deal => !isVisitAgreed(db, deal)))
    pushAboutDeal(outbox, deal, { from: userId, kind: 'DEAL_EVENT', body })
}

const WIN_WAITS = 'Twoja wygrana w licytacji czeka na jej powrót.'

export const notifyOfReturn: ListingHook = (service, listing, before) => {
  if (!isRelisted(listing)) return
  const event = 'Ta oferta wróciła na rynek'
  // Without `publishedAt` the listing was taken down, and only a moderator can have brought it back.
  notifyBuyers(service, listing, `${event}: możecie negocjować dalej.`, { isOurs: before?.publishedAt === null })
  notifyWinners(service, listing, `${event}: Twoja wygrana w licytacji nadal obowiązuje.`)
}

function notifyBuyers({ db, outbox }: Service, { id, userId }: Listing, body: string, { isOurs = false } = {}): void {
  for (const deal of openDealsOn(db, id))
    pushAboutDeal(outbox, deal, { from: userId, isOurs, kind: 'DEAL_EVENT', body })
}

/** Call before removing a listing. Finished deals stay, with its title. Returns the files to delete. */
export function endDealsOn({ db, outbox }: Service, listing: Listing, reason: string): string[] {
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
const notifyOfRemoval = (outbox: Outbox, deal: Deal, from: number, reason: string) =>
  notifyOfEnd(outbox, deal, { to: otherSide(deal, from), body: `${reason}: ta transakcja jest zakończona.` })

/**
 * Returns the files to delete. If the home was sold to another buyer, the other side keeps the deal and its
 * explanation.
 */
export function deleteDeal({ db, outbox }: Service, user: User, deal: Deal): string[] {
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

function removeDeal(db: Db, { id }: Deal): string[] {
  const urls = dealFileUrls(db, id)
  db.run('DELETE FROM deals WHERE id = ?', id)
  return urls
}

/** Opens the list of deals, because this deal's chat no longer exists. */
function notifyOfEnd(outbox: Outbox, deal: Deal, push: Pick<Push, 'to' | 'from' | 'body'>): void {
  const about = { listingId: deal.listingId, tie: 'deal' } as const
  outbox.push({ ...push, title: deal.title, data: { target: 'deals' }, about })
}
