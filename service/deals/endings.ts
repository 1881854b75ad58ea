import { type User } from '../accounts/store'
import { type Outbox } from '../frame/outbox'
import { refuse } from '../frame/refusal'
import { type Service } from '../frame/service'
import { dealFileUrls } from './dealFiles'
import { type Deal, dealsOf, hasLeft, isOver, openDealsOn, otherSide } from './store'
import { isVisitAgreed } from './views'

/** Tells everybody who is still settling something with a user that he leaves; the deals go with his account. */
export function tellOfLeaving({ db, outbox }: Service, userId: number): void {
  for (const deal of dealsOf(db, userId).filter(deal => !isOver(deal)))
    tellOfEnd(outbox, deal, userId, 'Druga strona usunęła konto: ta transakcja jest zakończona.')
}

/** For a listing that is about to be removed. */
export function cancelDeals({ db, clock, outbox }: Service, listingId: number): void {
  for (const deal of openDealsOn(db, listingId))
    tellOfEnd(outbox, deal, deal.sellerId, 'Tej oferty już nie ma: ta transakcja jest zakończona.')
  db.run("UPDATE deals SET status = 'CANCELLED', updatedAt = ? WHERE listingId = ?", clock.now(), listingId)
}

/** Gives the files that go with the deal. Why a home went to somebody else, the other side can still read. */
export function deleteDeal({ db, outbox }: Service, user: User, deal: Deal): string[] {
  const isSettled = deal.status === 'AGREED' || deal.status === 'FINALIZED' || isVisitAgreed(db, deal)
  const isSoldToAnother = deal.status === 'SOLD_TO_ANOTHER'
  if (isSettled && !isSoldToAnother) throw refuse.forbidden('Nie można usunąć transakcji, w której coś uzgodniono.')
  if (isSoldToAnother && !hasLeft(db, deal, otherSide(deal, user.id))) {
    db.run(
      'INSERT INTO dealReaders (dealId, userId, hasLeft) VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET hasLeft = 1',
      deal.id,
      user.id,
    )
    return []
  }
  const hasBegun = db.one('SELECT 1 FROM dealMessages WHERE dealId = ?', deal.id) !== undefined
  if (hasBegun && !isOver(deal)) tellOfEnd(outbox, deal, user.id, `${user.name} kończy rozmowy o tej ofercie.`)
  const urls = dealFileUrls(db, 'deals.id = ?', deal.id)
  db.run('DELETE FROM deals WHERE id = ?', deal.id)
  return urls
}

/** Leads to the other deals: the chat of this one is gone. */
function tellOfEnd(outbox: Outbox, deal: Deal, from: number, body: string): void {
  outbox.push({ to: otherSide(deal, from), from, title: deal.title, body, data: { target: 'deals' } })
}
