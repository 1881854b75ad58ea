import { countryNameInPolish } from '@/core/countryNames'
import { toWarsawClock } from '@/core/dates'
import { flagEmojiFromIso2 } from '@/core/phone'
import { asRecord, isRecord, type JsonRecord, readText } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'
import { eachSpan, makeVisitCounter, type VisitCounts } from '@/domain/visitCounts'

import { formatWarsawDate } from '../shared/warsawDate'
import { readMoment } from '../shared/warsawTime'
import { type Insights, makeInsights, readInsights } from './insights'
import { type MarketOffer, readMarketOffer } from './marketView'

/** All times are Warsaw time in the UTC fields of a date; NaN if unknown. */
export type Stats = {
  figures: Record<'users' | 'offers' | 'active' | 'pageViews' | 'uniqueViews', number>
  visits: VisitCounts
  offers: readonly MarketOffer[]
  users: readonly { clock: number }[]
  /** The latest ones first. */
  visitors: readonly Visitor[]
  countries: readonly CountryShare[]
  insights: Insights | null
}

export type Visitor = {
  ip: string
  flag: string
  place: string
  count: number
  /** Visits of the map, the main page. */
  mapViews: number
  /** Formatted for display. */
  lastVisit: string
}

export type CountryShare = { code: string; flag: string; name: string; pageViews: number; percent: number }

const SHOWN_VISITORS = 50

const recordsOf = (list: unknown): JsonRecord[] => (Array.isArray(list) ? list.map(asRecord) : [])

const readClock = ({ createdAt }: JsonRecord): number => toWarsawClock(readMoment(createdAt))

const flagOf = (code: string) => (code && code.toUpperCase() !== 'UNKNOWN' ? flagEmojiFromIso2(code) : '🌍')

export function readStats(answer: unknown): Stats | null {
  if (!isRecord(answer)) return null
  const { kpis, timeline, insights } = answer
  const { visits, visitCounts, offers, users, visitors, visitorCountries } = asRecord(timeline)
  const figures = asRecord(kpis)
  const rawVisits = recordsOf(visits)
  const events = {
    visits: isRecord(visitCounts) ? readVisitCounts(visitCounts) : countVisits(rawVisits),
    offers: recordsOf(offers).map(offer => ({ clock: readClock(offer), ...readMarketOffer(offer) })),
    users: recordsOf(users).map(user => ({ clock: readClock(user) })),
  }
  const summaries = recordsOf(visitors).slice(0, SHOWN_VISITORS).map(readVisitor)
  return {
    figures: {
      users: readNumberOrZero(figures.users),
      offers: readNumberOrZero(figures.offers),
      active: readNumberOrZero(figures.active),
      pageViews: readNumberOrZero(figures.pageViews),
      uniqueViews: readNumberOrZero(figures.uniqueViews),
    },
    ...events,
    visitors: summaries.length ? summaries : groupVisitors(rawVisits),
    countries: recordsOf(visitorCountries).map(readCountry),
    insights: readInsights(insights) ?? (timeline ? makeInsights(events) : null),
  }
}

const readVisitCounts = (json: JsonRecord): VisitCounts =>
  eachSpan(span =>
    Object.fromEntries(
      Object.entries(asRecord(json[span])).map(([number, counts]) => {
        const [pageViews, addresses] = Array.isArray(counts) ? counts.map(readNumberOrZero) : []
        return [number, [pageViews ?? 0, addresses ?? 0]]
      }),
    ),
  )

/** For a service that sends single visits instead of counts. */
function countVisits(visits: readonly JsonRecord[]): VisitCounts {
  const counter = makeVisitCounter()
  for (const visit of visits) {
    const time = readMoment(visit.createdAt)
    if (!Number.isNaN(time)) counter.add(time, readText(visit.ip))
  }
  return counter.read()
}

function readCountry(json: JsonRecord): CountryShare {
  const code = readText(json.countryCode)
  return {
    code,
    flag: readText(json.flag) || flagOf(code),
    name: readText(json.countryName),
    pageViews: readNumberOrZero(json.pageViews),
    percent: readNumberOrZero(json.sharePct),
  }
}

function readVisitor(json: JsonRecord): Visitor {
  const code = readText(json.countryCode) || readText(json.country)
  const place = [json.city, json.regionName].map(readText).filter(Boolean).join(', ')
  return {
    ip: readText(json.ip),
    flag: flagOf(code),
    place: place || readText(json.countryName) || countryOf(code),
    count: readNumberOrZero(json.count),
    mapViews: readNumberOrZero(json.mainPageViews),
    lastVisit: textOf(json.lastVisit),
  }
}

const textOf = (moment: unknown) => formatWarsawDate(moment, 'DD.MM.YYYY, HH:mm') ?? '—'

const countryOf = (code: string) => (code ? countryNameInPolish(code.toUpperCase()) : '')

/** One visitor per IP address, with the place of the latest visit. */
function groupVisitors(visits: readonly JsonRecord[]): Visitor[] {
  const visitors = new Map<string, { count: number; mapViews: number; time: number; latest: JsonRecord }>()
  for (const visit of visits) {
    const ip = readText(visit.ip)
    const time = readMoment(visit.createdAt)
    const known = visitors.get(ip) ?? { count: 0, mapViews: 0, time: NaN, latest: visit }
    known.count += 1
    if (visit.path === '/') known.mapViews += 1
    if (!(time <= known.time)) Object.assign(known, { time, latest: visit })
    visitors.set(ip, known)
  }
  return [...visitors]
    .sort(([, a], [, b]) => (b.time || 0) - (a.time || 0))
    .slice(0, SHOWN_VISITORS)
    .map(([ip, { count, mapViews, latest }]) => {
      const country = readText(latest.country)
      return {
        ip,
        count,
        mapViews,
        flag: flagOf(country),
        place: countryOf(country),
        lastVisit: textOf(latest.createdAt),
      }
    })
}
