/*
 * Ends everything an account takes part in, then removes its row. The user is read first, because
 * the notices, the mail and the returned image need it after the data has gone. What others keep
 * is moved to the placeholder account just before the last step.
 */
import { notifyOfLostWinner } from '../auctions/wins'
import { withdrawAllBids } from '../auctions/withdrawBids'
import { endDealsOf } from '../deals/endings'
import { type Service } from '../lib/service'
import { removeListing } from '../listings/removeListing'
import { findListings } from '../listings/store'
import { notifyHostsOfLeaving } from '../openHouses/reservations'
import { reassignToDeletedAccount } from './deletedAccount'
import { findUser } from './store'

/**
 * Deletes the account and its data, except finished deals, reviews and bids that matter to others. Returns the files to
 * delete.
 */
export function deleteAccount(service: Service, userId: number, { byAdmin }: { byAdmin: boolean }): (string | null)[] {
  const { db, outbox } = service
  const user = findUser(db, userId)
  // An account that is already gone leaves nothing to do, so a repeated call is harmless.
  if (!user) return []
  const reason = byAdmin ? 'Moderator usunął konto drugiej strony' : 'Druga strona usunęła konto'
  const listings = findListings(db, 'listings.userId = ?', userId)
  const ofListings = listings.flatMap(listing => removeListing(service, listing, reason))
  withdrawAllBids(service, userId)
  notifyOfLostWinner(service, userId)
  notifyHostsOfLeaving(service, user)
  const ofDeals = endDealsOf(service, userId, reason)
  if (byAdmin) outbox.mail(user.email, 'Twoje konto zostało usunięte', 'Moderator usunął Twoje konto w Brontavi™.')
  reassignToDeletedAccount(db, userId)
  // Comes last: by now the kept rows carry the placeholder's id instead of this one.
  db.run('DELETE FROM users WHERE id = ?', userId)
  // The image may be null. The profile route removes these files only after its transaction has
  // returned, so a rollback doesn't cost any files.
  return [user.image, ...ofListings, ...ofDeals]
}
