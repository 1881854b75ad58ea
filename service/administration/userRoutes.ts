import { deleteAccount } from '../accounts/deleteAccount'
import { findUser } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { untranslated } from '../lib/i18n/say'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { iso } from '../lib/time'
import { id, integer, oneOf, rawText, read, withDefault } from '../lib/validation'
import { findListings } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { preferenceOf } from '../radar/preference'
import { toAdminOffer } from './offer'
import { SORT_KEYS, findCountedUser, findUsers, toAdminUser } from './users'

const PATH = '/api/mobile/v1/admin/users'

export const userRoutes: Routes = (route, service) => {
  const { db, clock, files } = service

  route('admin', `GET ${PATH}`, ({ query }) => {
    const { page, limit, ...wanted } = read(query, {
      page: withDefault(integer({ min: 1 }), 1),
      limit: withDefault(integer({ min: 1, max: 100 }), 25),
      search: withDefault(rawText({ max: 200 }), ''),
      sortBy: withDefault(oneOf(SORT_KEYS), 'createdAt'),
      sortDir: withDefault(oneOf(['asc', 'desc']), 'desc'),
    })
    const found = findUsers(db, wanted)
    return {
      users: mapSafely('user', found.slice((page - 1) * limit, page * limit), user =>
        toAdminUser(db, user, clock.now()),
      ),
      pagination: { page, totalPages: Math.max(1, Math.ceil(found.length / limit)) },
    }
  })

  route.async('admin', `DELETE ${PATH}`, async ({ body, keepAnswer }) => {
    const { userId } = read(body, { userId: id })
    const urls = db.transaction(() => {
      const user = findUser(db, userId)
      if (!user) throw httpErrors.notFound()
      if (user.role === 'ADMIN') throw httpErrors.forbidden(untranslated('Konta administratora nie można usunąć.'))
      const urls = deleteAccount(service, userId, { byAdmin: true })
      keepAnswer({})
      return urls
    })
    await files.remove(urls)
    return {}
  })

  route('admin', `GET ${PATH}/:id`, ({ user: admin, ids }) => {
    const user = findCountedUser(db, ids.id)
    if (!user) throw httpErrors.notFound()
    const now = clock.now()
    const viewer = viewerOf(db, admin)
    const listings = findListings(db, 'listings.userId = ?', user.id)
    const offers = mapSafely('listing', listings, listing => toAdminOffer(listing, viewer, now))
    return { user: { ...toAdminUser(db, user, now), offers } }
  })

  // The app merges every key of this profile into the user.
  route('admin', `GET ${PATH}/:id/buyer-profile`, ({ ids }) => ({
    buyerProfile: {
      radarPreference: preferenceOf(db, ids.id),
      radarSearchHistory: searchesOf(db, ids.id, 'radar_calibration'),
      advancedSearchHistory: searchesOf(db, ids.id, 'advanced_search'),
    },
  }))

  route('admin', [`GET ${PATH}/:id/radar-preferences`, `GET ${PATH}/:id/radar`], ({ ids }) => ({
    radarPreference: preferenceOf(db, ids.id),
  }))

  route('admin', 'GET /api/mobile/v1/admin/radar/preferences', ({ query }) => ({
    radarPreference: preferenceOf(db, read(query, { userId: id }).userId),
  }))
}

/** Newest first. */
const searchesOf = (db: Db, userId: number, source: string) =>
  mapSafely(
    'search',
    db.all<{ id: number; filters: string; savedAt: number }>(
      'SELECT * FROM searchHistory WHERE userId = ? AND source = ? ORDER BY savedAt DESC, id DESC',
      userId,
      source,
    ),
    ({ filters, savedAt }) => ({ filters: JSON.parse(filters) as object, savedAt: iso(savedAt) }),
  )
