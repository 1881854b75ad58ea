import { toWarsawClock } from '@/core/dates'
import { pad2 } from '@/domain/timeLeft'
import { catalogues } from '@/i18n'

import { weekdayNames } from './insights'
import { type Stats } from './readStats'

/** What can be followed over time. */
export type SeriesId = 'pageViews' | 'uniqueViews' | 'offers' | 'users'

/** One point of a chart. */
export type Bucket = { name: string } & Record<SeriesId, number>

const HOUR = 3_600_000
const DAY = 24 * HOUR

const monthOf = (clock: number) => {
  const date = new Date(clock)
  return date.getUTCFullYear() * 12 + date.getUTCMonth()
}
const shortMonth = (month: number) => catalogues.pl.dates.shortMonths[month % 12]!

type Period = {
  /** Numbers the points of the period one after the other. */
  numberOf: (clock: number) => number
  nameOf: (number: number) => string
  points: number
  /** Begins with 0 at any time: every hour of the day, every day of the week. Else it ends now. */
  isCycle?: boolean
}

const periodRules = {
  'Ostatnie 30 Dni': {
    numberOf: clock => Math.floor(clock / DAY),
    nameOf: day => `${pad2(new Date(day * DAY).getUTCDate())} ${shortMonth(monthOf(day * DAY))}`,
    points: 30,
  },
  'Ten Rok': { numberOf: monthOf, nameOf: shortMonth, points: 12 },
  'Według roku': { numberOf: clock => new Date(clock).getUTCFullYear(), nameOf: String, points: 6 },
  'Godziny Szczytu': {
    numberOf: clock => Math.floor((clock % DAY) / HOUR),
    nameOf: hour => `${pad2(hour)}:00`,
    points: 24,
    isCycle: true,
  },
  'Dni Szczytu': {
    numberOf: clock => new Date(clock).getUTCDay(),
    nameOf: day => weekdayNames[day]!,
    points: 7,
    isCycle: true,
  },
} satisfies Record<string, Period>

/** Named as the user sees them. */
export type PeriodName = keyof typeof periodRules
export const periods = Object.keys(periodRules) as PeriodName[]

type Events = Pick<Stats, 'visits' | 'offers' | 'users'>

/** Counts what happened in each part of the period, oldest first; nothing where nothing is known. */
export function countPeriod(name: PeriodName, { visits, offers, users }: Events, now = Date.now()): Bucket[] {
  if (visits.length + offers.length + users.length === 0) return []
  const { numberOf, nameOf, points, isCycle }: Period = periodRules[name]
  const first = isCycle ? 0 : numberOf(toWarsawClock(now)) - points + 1
  const buckets = Array.from({ length: points }, (_, index): Bucket => ({
    name: nameOf(first + index),
    ...{ pageViews: 0, uniqueViews: 0, offers: 0, users: 0 },
  }))
  const addresses = buckets.map(() => new Set<string>())
  for (const { clock, ip } of visits) {
    const index = numberOf(clock) - first
    if (!buckets[index]) continue
    buckets[index].pageViews += 1
    addresses[index]!.add(ip)
  }
  for (const { clock } of offers) {
    const bucket = buckets[numberOf(clock) - first]
    if (bucket) bucket.offers += 1
  }
  for (const { clock } of users) {
    const bucket = buckets[numberOf(clock) - first]
    if (bucket) bucket.users += 1
  }
  buckets.forEach((bucket, index) => (bucket.uniqueViews = addresses[index]!.size))
  return buckets
}
