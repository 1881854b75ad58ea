import { warsawTime } from '../frame/time'

export interface Visit {
  createdAt: number
  ip: string
  path: string
  country: string
}

interface Dated {
  createdAt: number
}

const WEEKDAYS = ['Niedziela', 'Poniedziałek', 'Wtorek', 'Środa', 'Czwartek', 'Piątek', 'Sobota']
const MONTHS = [
  ...['styczeń', 'luty', 'marzec', 'kwiecień', 'maj', 'czerwiec'],
  ...['lipiec', 'sierpień', 'wrzesień', 'październik', 'listopad', 'grudzień'],
]

/** When things happen, by the clock of Warsaw. */
export function insightsOf(events: { visits: Dated[]; offers: Dated[]; users: Dated[] }, now: number) {
  const visits = events.visits.map(({ createdAt }) => warsawTime(createdAt))
  const offers = events.offers.map(({ createdAt }) => warsawTime(createdAt))
  const users = events.users.map(({ createdAt }) => warsawTime(createdAt))

  const onDay = (days: typeof visits, dayIndex: number) => days.filter(day => weekdayOf(day) === dayIndex).length
  const weekdays = WEEKDAYS.map((day, dayIndex) => ({
    ...{ day, dayIndex },
    visits: onDay(visits, dayIndex),
    offers: onDay(offers, dayIndex),
    users: onDay(users, dayIndex),
  }))
  const extremes = (count: 'visits' | 'offers') => {
    const ranked = weekdays.filter(day => day[count] > 0).sort((a, b) => b[count] - a[count])
    const least = ranked.at(-1)?.[count]
    return { best: ranked[0] ?? null, worst: ranked.find(day => day[count] === least) ?? null }
  }
  const perHour = Array.from({ length: 24 }, (_, hour) => visits.filter(visit => visit.hour === hour).length)
  const today = warsawTime(now)
  const lastMonths = Array.from({ length: 12 }, (_, index) => monthNumber(today) - 11 + index)
  return {
    weekdays,
    visits: { ...extremes('visits'), peakHour: perHour.indexOf(Math.max(...perHour)) },
    offers: extremes('offers'),
    monthlyOffers: lastMonths.map(month => ({
      label: MONTHS[month % 12]!,
      count: offers.filter(offer => monthNumber(offer) === month).length,
    })),
  }
}

interface Day {
  year: number
  month: number
  day: number
}

const weekdayOf = ({ year, month, day }: Day) => new Date(Date.UTC(year, month - 1, day)).getUTCDay()
const monthNumber = ({ year, month }: Day) => year * 12 + month - 1

const countryNames = new Intl.DisplayNames('pl', { type: 'region' })

/** Where the visitors come from, most visits first. */
export function countriesOf(visits: Visit[]) {
  const counts = new Map<string, number>()
  for (const { country } of visits) counts.set(country, (counts.get(country) ?? 0) + 1)
  return [...counts]
    .sort(([, a], [, b]) => b - a)
    .map(([countryCode, pageViews]) => ({
      countryCode,
      countryName: countryNames.of(countryCode) ?? countryCode,
      pageViews,
      sharePct: Math.round((pageViews / visits.length) * 100),
    }))
}
