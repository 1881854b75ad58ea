import { type User } from '../accounts/store'
import { type Db } from '../frame/database'
import { type Outbox } from '../frame/outbox'
import { refuse } from '../frame/refusal'
import { type ListingReaction, type Service } from '../frame/service'
import { comesBack } from '../listings/rules'
import { type Listing } from '../listings/store'
import { dealFileUrls } from './dealFiles'
import { pushAboutDeal } from './dealPush'
import { type Deal, everyDealOf, hasLeft, isOver, openDealsOn, otherSide } from './store'
import { isVisitAgreed } from './views'

/** As long as a moderator keeps the listing off the market, its talks stand still. */
export const tellOfTakedown: ListingReaction = (service, listing) =>
  tellBuyers(service, listing, 'Moderator zdjął tę ofertę z rynku: negocjacje są wstrzymane.')

/** For deals that are still open after it: those that a sale ends hear of that. */
export const tellOfWithdrawal: ListingReaction = (service, listing) =>
  tellBuyers(service, listing, 'Właściciel wycofał tę ofertę z rynku.')

export const tellOfReturn: ListingReaction = (service, listing) => {
  if (comesBack(listing)) tellBuyers(service, listing, 'Ta oferta wróciła na rynek: możecie negocjować dalej.')
}

function tellBuyers({ db, outbox }: Service, { id, userId }: Listing, body: string): void {
  for (const deal of openDealsOn(db, id)) pushAboutDeal(outbox, deal, { from: userId, kind: 'DEAL_EVENT', body })
}

/**
 * For a listing that is about to be removed: finished deals stay, with its title. `told` know the reason already. Gives
 * the files that go along.
 */
export function endDealsOn(
  { db, outbox }: Service,
  listing: Listing,
  reason: string,
  told: readonly number[],
): string[] {
  const urls = openDealsOn(db, listing.id).flatMap(deal => {
    if (!told.includes(deal.buyerId)) tellOfRemoval(outbox, deal, listing.userId, reason)
    return removeDeal(db, deal)
  })
  db.run('UPDATE deals SET listingTitle = ? WHERE listingId = ?', listing.title, listing.id)
  return urls
}

/** For an account that is about to be removed: what is finished stays with the other side. Gives the files that go along. */
export const endDealsOf = ({ db, outbox }: Service, userId: number, reason: string): string[] =>
  everyDealOf(db, userId).flatMap(deal => {
    if (!isOver(deal)) tellOfRemoval(outbox, deal, userId, reason)
    else if (!hasLeft(db, deal, otherSide(deal, userId))) return []
    return removeDeal(db, deal)
  })

const tellOfRemoval = (outbox: Outbox, deal: Deal, from: number, reason: string) =>
  tellOfEnd(outbox, deal, from, `${reason}: ta transakcja jest zakończona.`)

/** Gives the files that go with the deal. Why a home went to somebody else, the other side can still read. */
export function deleteDeal({ db, outbox }: Service, user: User, deal: Deal): string[] {
  const isSettled = deal.status === 'AGREED' || deal.status === 'FINALIZED' || isVisitAgreed(db, deal)
  const isSoldToAnother = deal.status === 'SOLD_TO_ANOTHER'
  if (isSettled && !isSoldToAnother) throw refuse.forbidden('Nie można usunąć transakcji, w której coś uzgodniono.')
  if (isSoldToAnother && !hasLeft(db, deal, otherSide(deal, user.id))) {
    db.run('UPDATE dealReaders SET hasLeft = 1 WHERE dealId = ? AND userId = ?', deal.id, user.id)
    return []
  }
  const hasBegun = db.one('SELECT 1 FROM dealMessages WHERE dealId = ?', deal.id) !== undefined
  if (hasBegun && !isOver(deal)) tellOfEnd(outbox, deal, user.id, `${user.name} kończy rozmowy o tej ofercie.`)
  return removeDeal(db, deal)
}

function removeDeal(db: Db, { id }: Deal): string[] {
  const urls = dealFileUrls(db, id)
  db.run('DELETE FROM deals WHERE id = ?', id)
  return urls
}

/** Leads to the other deals: the chat of this one is gone. */
function tellOfEnd(outbox: Outbox, deal: Deal, from: number, body: string): void {
  outbox.push({ to: otherSide(deal, from), from, title: deal.title, body, data: { target: 'deals' } })
}
