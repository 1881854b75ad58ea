import { withdrawBids } from '../auctions/withdrawBids'
import { tellOfLeaving } from '../deals/endings'
import { type Service } from '../frame/service'
import { findListings } from '../listings/store'

/** Removes the account, all that hangs on it and the files of both. */
export async function deleteAccount(service: Service, userId: number): Promise<void> {
  const { db, files } = service
  const urls = db.transaction(() => {
    const found = db.all<{ url: string | null }>(
      `SELECT image AS url FROM users WHERE id = ?1
       UNION ALL SELECT photo.value FROM listings, json_each(listings.images) AS photo WHERE userId = ?1
       UNION ALL SELECT floorPlanUrl FROM listings WHERE userId = ?1
       UNION ALL SELECT url FROM dealFiles JOIN deals ON deals.id = dealId WHERE ?1 IN (buyerId, sellerId)`,
      userId,
    )
    // Others hear of it before nobody knows any more who they are.
    findListings(db, 'listings.userId = ?', userId).forEach(service.endEvents)
    withdrawBids(service, userId)
    tellOfLeaving(service, userId)
    db.run('DELETE FROM users WHERE id = ?', userId)
    return found.map(({ url }) => url)
  })
  await files.remove(urls)
}
