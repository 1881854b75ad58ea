import { setImmediate as letOthersIn } from 'node:timers/promises'

import { DELETED_ACCOUNT } from '../accounts/deletedAccount'
import { compressList, sendCompressed } from '../lib/responses/compressedList'
import { compressPart, joinParts } from '../lib/responses/gzipParts'
import { type Routes } from '../lib/routes'
import { iso } from '../lib/time'
import { isOpen, statusOf } from '../listings/rules'
import { type ListingRow } from '../listings/store'
import { insightsOf } from './insights'
import { type Visit, sumUpVisits } from './visits'

/** Visits in the timeline. The totals include all visits. */
const SHOWN_VISITS = 5000

export const statisticsRoutes: Routes = (route, { db, clock, listingCache }) => {
  route.async('admin', 'GET /api/mobile/v1/admin/stats', async ({ request, reply }) => {
    const now = clock.now()
    const { counts, figures, visitors, countries } = await sumUpVisits(db)
    const listings = listingCache.listings()
    const users = db.all<{ id: number; createdAt: number }>(
      'SELECT id, createdAt FROM users WHERE id <> ? ORDER BY createdAt',
      DELETED_ACCOUNT,
    )
    const visits = db.all<Visit>('SELECT * FROM pageVisits ORDER BY createdAt DESC LIMIT ?', SHOWN_VISITS)
    const lists = {
      visits: await compressList('visit', visits, ({ createdAt, ip, path, country }) => ({
        createdAt: iso(createdAt),
        ip,
        path,
        country,
      })),
      offers: await compressList('listing', listings, listing => toMarketEntry(listing, now)),
      users: await compressList('user', users, ({ createdAt }) => ({ createdAt: iso(createdAt) })),
    }
    const kpis = {
      users: users.length,
      offers: listings.length,
      active: listings.filter(listing => isOpen(listing, now)).length,
      ...figures,
    }
    await letOthersIn()
    const facts = { success: true, kpis, insights: insightsOf(counts, { offers: listings, users }, now) }
    await letOthersIn()
    const answer = [
      await compressPart(`${JSON.stringify(facts).slice(0, -1)},"timeline":{"visits":[`),
      ...lists.visits,
      await compressPart('],"offers":['),
      ...lists.offers,
      await compressPart('],"users":['),
      ...lists.users,
      await compressPart(
        `],${JSON.stringify({ visitCounts: counts, visitors, visitorCountries: countries }).slice(1)}}`,
      ),
    ]
    reply.header('Cache-Control', 'no-store')
    sendCompressed(request, reply, joinParts(answer))
  })
}

const toMarketEntry = (listing: ListingRow, now: number) => ({
  createdAt: iso(listing.createdAt),
  status: statusOf(listing, false, now),
  transactionType: listing.transactionType,
  propertyType: listing.propertyType === 'PREMISES' ? 'COMMERCIAL' : listing.propertyType,
  price: listing.pricePln,
  area: listing.area,
  city: listing.city,
  district: listing.district,
  localityCountry: listing.localityCountry,
  localityCountryCode: listing.localityCountryCode,
})
