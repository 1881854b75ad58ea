import { toWarsawClock } from '@/core/dates'
import { pad2 } from '@/domain/timeLeft'
import { type Span, spans } from '@/domain/visitCounts'
import { catalogues } from '@/i18n'

import { weekdayNames } from './insights'
import { type Stats } from './readStats'

/** Series that the chart can show. */
export type SeriesId = 'pageViews' | 'uniqueViews' | 'offers' | 'users'

/** One point of a chart. */
export type Bucket = { name: string } & Record<SeriesId, number>

const DAY = 86_400_000

const shortMonth = (month: number) => catalogues.pl.dates.shortMonths[month % 12]!

type Period = {
  /** Time span of each point. */
  span: Span
  nameOf: (number: number) => string
  points: number
  /** Points start at 0: every hour of the day, or every day of the week. Other periods end now. */
  isCycle?: boolean
}

const periodRules = {
  'Ostatnie 30 Dni': {
    span: 'day',
    nameOf: day => `${pad2(new Date(day * DAY).getUTCDate())} ${shortMonth(spans.month(day * DAY))}`,
    points: 30,
  },
  'Ten Rok': { span: 'month', nameOf: shortMonth, points: 12 },
  'Według roku': { span: 'year', nameOf: String, points: 6 },
  'Godziny Szczytu': { span: 'hour', nameOf: hour => `${pad2(hour)}:00`, points: 24, isCycle: true },
  'Dni Szczytu': { span: 'weekday', nameOf: day => weekdayNames[day]!, points: 7, isCycle: true },
} satisfies Record<string, Period>

/** The names are also the titles that the user sees. */
export type PeriodName = keyof typeof periodRules
export const periods = Object.keys(periodRules) as PeriodName[]

type Events = Pick<Stats, 'visits' | 'offers' | 'users'>

/** Counts the events of each point, oldest first. Empty if there are no events at all. */
export function countPeriod(name: PeriodName, { visits, offers, users }: Events, now = Date.now()): Bucket[] {
  const { span, nameOf, points, isCycle }: Period = periodRules[name]
  if (Object.keys(visits[span]).length + offers.length + users.length === 0) return []
  const numberOf = spans[span]
  const first = isCycle ? 0 : numberOf(toWarsawClock(now)) - points + 1
  const buckets = Array.from({ length: points }, (_, index): Bucket => {
    const [pageViews, uniqueViews] = visits[span][first + index] ?? [0, 0]
    return { name: nameOf(first + index), pageViews, uniqueViews, offers: 0, users: 0 }
  })
  for (const { clock } of offers) {
    const bucket = buckets[numberOf(clock) - first]
    if (bucket) bucket.offers += 1
  }
  for (const { clock } of users) {
    const bucket = buckets[numberOf(clock) - first]
    if (bucket) bucket.users += 1
  }
  return buckets
}
