import { type Outbox } from '../frame/outbox'
import { type Service } from '../frame/service'
import { type Deal, dealsOf, isOver, openDealsOn, otherSide } from './store'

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

/** Leads to the other deals: the chat of this one is gone. */
function tellOfEnd(outbox: Outbox, deal: Deal, from: number, body: string): void {
  outbox.push({ to: otherSide(deal, from), from, title: deal.title, body, data: { target: 'deals' } })
}
