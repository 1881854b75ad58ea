/*
 * Saves and returns radars, and keeps a limited history of searches. Writes use the id of the
 * signed-in user as the owner.
 */
import { type Routes } from '../lib/routes'
import { id, oneOf, read, time, withDefault } from '../lib/validation'
import { preferenceOf, readPreference, savePreference } from './preference'

// These limit the search history to 2 MB per user.
const KEPT_SEARCHES = 200
const MAX_BYTES = 10_000

export const radarRoutes: Routes = (route, { db, clock }) => {
  route('user', 'POST /api/radar/preferences', ({ user, body }) => {
    const radarPreference = { userId: user.id, ...readPreference(body) }
    savePreference(db, radarPreference, clock.now())
    return { radarPreference }
  })

  // Without a `userId` in the query, users get their own radar, or null if they have none.
  route('user', 'GET /api/radar/preferences', ({ user, query }) => ({
    radarPreference: preferenceOf(db, read(query, { userId: withDefault(id, user.id) }).userId),
  }))

  route(
    'user',
    ['POST /api/radar/search-history', 'POST /api/mobile/v1/radar/search-history'],
    ({ user, body }) => {
      // Only these two fields are checked. The rest of the body is stored as it came.
      const { source, searchedAt } = read(body, {
        source: oneOf(['radar_calibration', 'advanced_search']),
        searchedAt: time,
      })
      db.insert('searchHistory', { userId: user.id, source, filters: JSON.stringify(body), savedAt: searchedAt })
      // Runs after the insert, so the new search counts too. Age goes by the device's time: a
      // search sent late may be dropped at once.
      db.keepNewest(KEPT_SEARCHES, 'searchHistory', 'savedAt', user.id)
      return {}
    },
    { status: 201, bodyLimit: MAX_BYTES },
  )
}
