import { withdrawAllBids } from '../auctions/withdrawBids'
import { tellOfLostWinner, tellWinners } from '../auctions/wins'
import { endDealsOf } from '../deals/endings'
import { type Service } from '../frame/service'
import { tellOfEnd } from '../listings/lifecycle'
import { filesOf, findListings } from '../listings/store'
import { tellHostsOfLeaving } from '../openHouses/reservations'
import { handOverRest } from './deletedAccount'
import { findUser } from './store'

/**
 * Removes the account and all that hangs on it, but for what is finished and others keep. Gives the files that go along.
 */
export function deleteAccount(
  service: Service,
  userId: number,
  { byAdmin }: { byAdmin: boolean },
): (string | null)[] {
  const { db, outbox } = service
  const user = findUser(db, userId)
  if (!user) return []
  const listings = findListings(db, 'listings.userId = ?', userId)
  // Others hear of it before nobody knows any more who they are.
  for (const listing of listings) {
    tellOfEnd(service, listing)
    tellWinners(service, listing)
  }
  withdrawAllBids(service, userId)
  tellOfLostWinner(service, userId)
  tellHostsOfLeaving(service, user)
  const reason = byAdmin ? 'Moderator usunął konto drugiej strony' : 'Druga strona usunęła konto'
  const urls = [user.image, ...listings.flatMap(filesOf), ...endDealsOf(service, userId, reason)]
  if (byAdmin) outbox.mail(user.email, 'Twoje konto zostało usunięte', 'Moderator usunął Twoje konto w Brontavi™.')
  handOverRest(db, userId)
  db.run('DELETE FROM users WHERE id = ?', userId)
  return urls
}
