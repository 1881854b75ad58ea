import { withdrawBids } from '../auctions/withdrawBids'
import { dealFileUrls } from '../deals/dealFiles'
import { tellOfLeaving } from '../deals/endings'
import { type Service } from '../frame/service'
import { tellOfEnd } from '../listings/lifecycle'
import { filesOf, findListings } from '../listings/store'
import { tellHostsOfLeaving } from '../openHouses/reservations'
import { findUser } from './store'

/** Removes the account, all that hangs on it and the files of both. */
export async function deleteAccount(service: Service, userId: number): Promise<void> {
  const { db, files } = service
  const urls = db.transaction(() => {
    const user = findUser(db, userId)
    if (!user) return []
    const listings = findListings(db, 'listings.userId = ?', userId)
    const found = [
      user.image,
      ...listings.flatMap(filesOf),
      ...dealFileUrls(db, 'buyerId = ?1 OR sellerId = ?1', userId),
    ]
    // Others hear of it before nobody knows any more who they are.
    for (const listing of listings) tellOfEnd(service, listing)
    withdrawBids(service, userId)
    tellHostsOfLeaving(service, user)
    tellOfLeaving(service, userId)
    db.run('DELETE FROM users WHERE id = ?', userId)
    return found
  })
  await files.remove(urls)
}
