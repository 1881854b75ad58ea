import { type Db } from '../lib/database'
import { type Routes } from '../lib/routes'
import { visibleListing } from '../listings/access'
import { viewerOf } from '../listings/viewer'

export const favoriteRoutes: Routes = (route, { db, clock }) => {
  route('user', 'GET /api/favorites', ({ user }) => ({ offerIds: favoritesOf(db, user.id) }))

  route('user', 'POST /api/offers/:id/favorite', ({ user, ids }) => {
    const listing = visibleListing(db, viewerOf(db, user), ids.id)
    addFavorite(db, user.id, listing.id, clock.now())
    return { offerIds: favoritesOf(db, user.id) }
  })

  route('user', 'DELETE /api/offers/:id/favorite', ({ user, ids }) => {
    db.run('DELETE FROM favorites WHERE userId = ? AND listingId = ?', user.id, ids.id)
    return { offerIds: favoritesOf(db, user.id) }
  })
}

export function addFavorite(db: Db, userId: number, listingId: number, now: number): void {
  db.run('INSERT OR IGNORE INTO favorites VALUES (?, ?, ?)', userId, listingId, now)
}

/** In the order in which they were added, which the app keeps. */
const favoritesOf = (db: Db, userId: number) =>
  db
    .all<{ listingId: number }>('SELECT listingId FROM favorites WHERE userId = ? ORDER BY createdAt, rowid', userId)
    .map(({ listingId }) => listingId)
