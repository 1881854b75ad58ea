import { type Db } from '../frame/database'
import { refuse } from '../frame/refusal'
import { type Routes } from '../frame/routes'
import { findListing } from '../listings/store'

export const favouriteRoutes: Routes = (route, { db, clock }) => {
  route('user', 'GET /api/favorites', ({ user }) => ({ offerIds: favouritesOf(db, user.id) }))

  route('user', 'POST /api/offers/:id/favorite', ({ user, ids }) => {
    if (!findListing(db, ids.id)) throw refuse.notFound()
    addFavourite(db, user.id, ids.id, clock.now())
    return { offerIds: favouritesOf(db, user.id) }
  })

  route('user', 'DELETE /api/offers/:id/favorite', ({ user, ids }) => {
    db.run('DELETE FROM favourites WHERE userId = ? AND listingId = ?', user.id, ids.id)
    return { offerIds: favouritesOf(db, user.id) }
  })
}

export function addFavourite(db: Db, userId: number, listingId: number, now: number): void {
  db.run('INSERT OR IGNORE INTO favourites VALUES (?, ?, ?)', userId, listingId, now)
}

/** In the order in which they were added, as the app keeps them. */
const favouritesOf = (db: Db, userId: number) =>
  db
    .all<{ listingId: number }>('SELECT listingId FROM favourites WHERE userId = ? ORDER BY createdAt, rowid', userId)
    .map(({ listingId }) => listingId)
