import { toWarsawClock } from '@/core/dates/warsawClock'
import { type VisitCounts, spans } from '@/domain/visitCounts'

interface Dated {
  createdAt: number
}

const WEEKDAYS = ['Niedziela', 'Poniedziałek', 'Wtorek', 'Środa', 'Czwartek', 'Piątek', 'Sobota']
const MONTHS = [
  ...['styczeń', 'luty', 'marzec', 'kwiecień', 'maj', 'czerwiec'],
  ...['lipiec', 'sierpień', 'wrzesień', 'październik', 'listopad', 'grudzień'],
]

/** Visits, listings and registrations by weekday, hour and month in Warsaw time. */
export function insightsOf(visits: VisitCounts, events: Record<'offers' | 'users', readonly Dated[]>, now: number) {
  const perDay = { offers: tally(events.offers, spans.weekday), users: tally(events.users, spans.weekday) }
  const weekdays = WEEKDAYS.map((day, dayIndex) => ({
    day,
    dayIndex,
    visits: visits.weekday[dayIndex]?.[0] ?? 0,
    offers: perDay.offers(dayIndex),
    users: perDay.users(dayIndex),
  }))
  const extremes = (count: 'visits' | 'offers') => {
    const ranked = weekdays.filter(day => day[count] > 0).sort((a, b) => b[count] - a[count])
    const least = ranked.at(-1)?.[count]
    return { best: ranked[0] ?? null, worst: ranked.find(day => day[count] === least) ?? null }
  }
  const perHour = Array.from({ length: 24 }, (_, hour) => visits.hour[hour]?.[0] ?? 0)
  const perMonth = tally(events.offers, spans.month)
  const thisMonth = spans.month(toWarsawClock(now))
  const lastMonths = Array.from({ length: 12 }, (_, index) => thisMonth - 11 + index)
  return {
    weekdays,
    visits: { ...extremes('visits'), peakHour: perHour.indexOf(Math.max(...perHour)) },
    offers: extremes('offers'),
    monthlyOffers: lastMonths.map(month => ({
      label: MONTHS[month % 12]!,
      count: perMonth(month),
    })),
  }
}

/** Counts events by `numberOf`, such as the weekday. Returns a function that gives the count for a number. */
function tally(events: readonly Dated[], numberOf: (clock: number) => number): (number: number) => number {
  const counts = new Map<number, number>()
  for (const { createdAt } of events) {
    const number = numberOf(toWarsawClock(createdAt))
    counts.set(number, (counts.get(number) ?? 0) + 1)
  }
  return number => counts.get(number) ?? 0
}
