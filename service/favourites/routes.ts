/*
 * Keeps each user's favourite listings, bound to the id of the user who calls. Every route answers
 * with the whole list as it stands after the change, so a caller can replace what it holds.
 */
import { type Db } from '../lib/database'
import { type Routes } from '../lib/routes'
import { visibleListing } from '../listings/access'
import { viewerOf } from '../listings/viewer'

export const favouriteRoutes: Routes = (route, { db, clock }) => {
  route('user', 'GET /api/favorites', ({ user }) => ({ offerIds: favouritesOf(db, user.id) }))

  route('user', 'POST /api/offers/:id/favorite', ({ user, ids }) => {
    // What is stored is the id of the listing found for this viewer, not the one from the path.
    const listing = visibleListing(db, viewerOf(db, user), ids.id)
    addFavourite(db, user.id, listing.id, clock.now())
    return { offerIds: favouritesOf(db, user.id) }
  })

  route('user', 'DELETE /api/offers/:id/favorite', ({ user, ids }) => {
    // Deleting a favourite that isn't there changes no row and still gives the list.
    db.run('DELETE FROM favourites WHERE userId = ? AND listingId = ?', user.id, ids.id)
    return { offerIds: favouritesOf(db, user.id) }
  })
}

export function addFavourite(db: Db, userId: number, listingId: number, now: number): void {
  // A repeated pair hits the primary key and is ignored, so the first `createdAt` and the place in
  // the list stay.
  db.run('INSERT OR IGNORE INTO favourites VALUES (?, ?, ?)', userId, listingId, now)
}

/** In the order in which they were added, which the app keeps. */
const favouritesOf = (db: Db, userId: number) =>
  db
    .all<{ listingId: number }>('SELECT listingId FROM favourites WHERE userId = ? ORDER BY createdAt, rowid', userId)
    .map(({ listingId }) => listingId)
