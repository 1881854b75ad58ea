import { setImmediate as letOthersIn } from 'node:timers/promises'

import { makeVisitCounter } from '@/domain/visitCounts'

import { type Db } from '../lib/database'
import { iso } from '../lib/time'

/** Visits processed before other requests get a turn. */
const AT_ONCE = 4000
const SHOWN_VISITORS = 50

export interface Visit {
  id: number
  createdAt: number
  ip: string
  path: string
  country: string
}

interface Visitor {
  count: number
  mainPageViews: number
  latest: Visit
}

const countryNames = new Intl.DisplayNames('pl', { type: 'region' })

/** Skips damaged rows. The unary `+` keeps SQLite off the index on `createdAt`, because the rows are read by id. */
const NEXT = `SELECT * FROM pageVisits WHERE id > ? AND +createdAt BETWEEN 0 AND 4e12 AND country GLOB '[A-Z][A-Z]'
  ORDER BY id LIMIT ?`

/** Totals of all stored visits, which may be too many to send. */
export async function sumUpVisits(db: Db) {
  const counter = makeVisitCounter()
  const visitors = new Map<string, Visitor>()
  const countries = new Map<string, number>()
  let visits: Visit[] = []
  do {
    visits = db.all<Visit>(NEXT, visits.at(-1)?.id ?? 0, AT_ONCE)
    for (const visit of visits) {
      const { ip, path, country, createdAt } = visit
      const { count, mainPageViews, latest } = visitors.get(ip) ?? { count: 0, mainPageViews: 0, latest: visit }
      counter.add(createdAt, ip)
      countries.set(country, (countries.get(country) ?? 0) + 1)
      visitors.set(ip, {
        count: count + 1,
        mainPageViews: mainPageViews + Number(path === '/'),
        latest: createdAt >= latest.createdAt ? visit : latest,
      })
    }
    await letOthersIn()
  } while (visits.length > 0)
  const pageViews = [...countries.values()].reduce((sum, count) => sum + count, 0)
  return {
    counts: counter.read(),
    figures: { pageViews, uniqueViews: visitors.size },
    visitors: latestVisitors(visitors),
    countries: sharesOf(countries, pageViews),
  }
}

const latestVisitors = (visitors: ReadonlyMap<string, Visitor>) =>
  [...visitors]
    .sort(([, one], [, other]) => other.latest.createdAt - one.latest.createdAt)
    .slice(0, SHOWN_VISITORS)
    .map(([ip, { count, mainPageViews, latest }]) => ({
      ip,
      count,
      mainPageViews,
      countryCode: latest.country,
      lastVisit: iso(latest.createdAt),
    }))

/** Visits by country, most first. */
const sharesOf = (countries: ReadonlyMap<string, number>, all: number) =>
  [...countries]
    .sort(([, one], [, other]) => other - one)
    .map(([countryCode, pageViews]) => ({
      countryCode,
      countryName: countryNames.of(countryCode) ?? countryCode,
      pageViews,
      sharePct: Math.round((pageViews / all) * 100),
    }))
