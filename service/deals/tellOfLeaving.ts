import { type Service } from '../frame/service'
import { dealsOf, isOver, otherSide } from './store'

/** Tells everybody who is still settling something with a user that he leaves; the deals go with his account. */
export function tellOfLeaving({ db, outbox }: Service, userId: number): void {
  for (const deal of dealsOf(db, userId).filter(deal => !isOver(deal)))
    outbox.push({
      to: otherSide(deal, userId),
      from: userId,
      title: deal.title,
      body: 'Druga strona usunęła konto: ta transakcja jest zakończona.',
      // Its chat is gone.
      data: { target: 'deals' },
    })
}
