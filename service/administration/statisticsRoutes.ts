import { setImmediate as letOthersIn } from 'node:timers/promises'

import { type Db } from '../frame/database'
import { compressPart, joinParts } from '../frame/answers/gzipParts'
import { compressList, sendCompressed } from '../frame/answers/longAnswer'
import { type Routes } from '../frame/routes'
import { iso } from '../frame/time'
import { isOpen, statusOf } from '../listings/rules'
import { type Listing } from '../listings/store'
import { type Visit, countriesOf, insightsOf } from './insights'

const SHOWN_VISITS = 5000

export const statisticsRoutes: Routes = (route, { db, clock, market }) => {
  route.async('admin', 'GET /api/mobile/v1/admin/stats', async ({ request, reply }) => {
    const now = clock.now()
    const listings = market.listings()
    const users = db.all<{ createdAt: number }>('SELECT createdAt FROM users ORDER BY createdAt')
    const visits = db.all<Visit>('SELECT * FROM pageVisits ORDER BY createdAt DESC LIMIT ?', SHOWN_VISITS)
    const lists = {
      visits: await compressList(visits, ({ createdAt, ip, path, country }) => ({
        ...{ createdAt: iso(createdAt), ip, path, country },
      })),
      offers: await compressList(listings, listing => toMarketEntry(listing, now)),
      users: await compressList(users, ({ createdAt }) => ({ createdAt: iso(createdAt) })),
    }
    const kpis = {
      users: users.length,
      offers: listings.length,
      active: listings.filter(listing => isOpen(listing, now)).length,
      ...countVisits(db),
    }
    await letOthersIn()
    const facts = { success: true, kpis, insights: insightsOf({ visits, offers: listings, users }, now) }
    await letOthersIn()
    const answer = [
      await compressPart(`${JSON.stringify(facts).slice(0, -1)},"timeline":{"visits":[`),
      ...lists.visits,
      await compressPart('],"offers":['),
      ...lists.offers,
      await compressPart('],"users":['),
      ...lists.users,
      await compressPart(`],"visitorCountries":${JSON.stringify(countriesOf(visits))}}}`),
    ]
    reply.header('Cache-Control', 'no-store')
    sendCompressed(request, reply, joinParts(answer))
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
