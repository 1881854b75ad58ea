import { readWarsawClock } from '@/core/dates/warsawClock'
import { type VisitCounts } from '@/domain/visitCounts'

interface Dated {
  createdAt: number
}

const WEEKDAYS = ['Niedziela', 'Poniedziałek', 'Wtorek', 'Środa', 'Czwartek', 'Piątek', 'Sobota']
const MONTHS = [
  ...['styczeń', 'luty', 'marzec', 'kwiecień', 'maj', 'czerwiec'],
  ...['lipiec', 'sierpień', 'wrzesień', 'październik', 'listopad', 'grudzień'],
]

/** When things happen, by the clock of Warsaw. */
export function insightsOf(visits: VisitCounts, events: Record<'offers' | 'users', readonly Dated[]>, now: number) {
  const offers = events.offers.map(({ createdAt }) => readWarsawClock(createdAt))
  const users = events.users.map(({ createdAt }) => readWarsawClock(createdAt))

  const perDay = { offers: tally(offers, weekdayOf), users: tally(users, weekdayOf) }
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
  const perMonth = tally(offers, monthNumber)
  const today = readWarsawClock(now)
  const lastMonths = Array.from({ length: 12 }, (_, index) => monthNumber(today) - 11 + index)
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

/** Counts the items by a number that each has; gives the count for one number. */
function tally<Item>(items: readonly Item[], numberOf: (item: Item) => number): (number: number) => number {
  const counts = new Map<number, number>()
  for (const item of items) {
    const number = numberOf(item)
    counts.set(number, (counts.get(number) ?? 0) + 1)
  }
  return number => counts.get(number) ?? 0
}

interface Day {
  year: number
  month: number
  day: number
}

const weekdayOf = ({ year, month, day }: Day) => new Date(Date.UTC(year, month - 1, day)).getUTCDay()
const monthNumber = ({ year, month }: Day) => year * 12 + month - 1
