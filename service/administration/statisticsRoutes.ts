import { type Db } from '../frame/database'
import { type Routes } from '../frame/routes'
import { iso } from '../frame/time'
import { isOpen, statusOf } from '../listings/rules'
import { type Listing } from '../listings/store'
import { type Visit, countriesOf, insightsOf } from './insights'

const SHOWN_VISITS = 5000

export const statisticsRoutes: Routes = (route, { db, clock }) => {
  route('admin', 'GET /api/mobile/v1/admin/stats', () => {
    const now = clock.now()
    const listings = db.all<Listing>('SELECT * FROM listings ORDER BY createdAt')
    const users = db.all<{ createdAt: number }>('SELECT createdAt FROM users ORDER BY createdAt')
    const visits = db.all<Visit>('SELECT * FROM pageVisits ORDER BY createdAt DESC LIMIT ?', SHOWN_VISITS)
    return {
      kpis: {
        users: users.length,
        offers: listings.length,
        active: listings.filter(listing => isOpen(listing, now)).length,
        ...countVisits(db),
      },
      timeline: {
        visits: visits.map(({ createdAt, ip, path, country }) => ({ createdAt: iso(createdAt), ip, path, country })),
        offers: listings.map(listing => toMarketEntry(listing, now)),
        users: users.map(({ createdAt }) => ({ createdAt: iso(createdAt) })),
        visitorCountries: countriesOf(visits),
      },
      insights: insightsOf({ visits, offers: listings, users }, now),
    }
  })
}

const countVisits = (db: Db) =>
  db.one<{ pageViews: number; uniqueViews: number }>(
    'SELECT count(*) AS pageViews, count(DISTINCT ip) AS uniqueViews FROM pageVisits',
  )

const toMarketEntry = (listing: Listing, now: number) => ({
  createdAt: iso(listing.createdAt),
  status: statusOf(listing, false, now),
  propertyType: listing.propertyType === 'PREMISES' ? 'COMMERCIAL' : listing.propertyType,
  price: listing.pricePln,
  area: listing.area,
  city: listing.city,
  district: listing.district,
  localityCountry: listing.localityCountry,
  localityCountryCode: listing.localityCountryCode,
})
