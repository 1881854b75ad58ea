import { asRecord, isRecord, readText } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'
import { spans, type VisitCounts } from '@/domain/visitCounts'

/** Visits and offers by day of the week. */
export type Insights = {
  /** Sunday first. */
  weekdays: readonly Weekday[]
  bestForVisits: Weekday | null
  bestForOffers: Weekday | null
  /** The hour with most visits, 0 to 23. */
  peakHour: number | null
  monthlyOffers: readonly { label: string; count: number }[]
}

type Weekday = { day: string; visits: number; offers: number }

export const weekdayNames = ['Niedziela', 'Poniedziałek', 'Wtorek', 'Środa', 'Czwartek', 'Piątek', 'Sobota']

function readWeekday(json: unknown): Weekday | null {
  if (!isRecord(json)) return null
  return { day: readText(json.day), visits: readNumberOrZero(json.visits), offers: readNumberOrZero(json.offers) }
}

const listOf = (json: unknown): unknown[] => (Array.isArray(json) ? json : [])

/** Insights that the service has computed; null if there are none. */
export function readInsights(json: unknown): Insights | null {
  if (!isRecord(json)) return null
  const visits = asRecord(json.visits)
  return {
    weekdays: listOf(json.weekdays)
      .map(readWeekday)
      .filter(day => day !== null),
    bestForVisits: readWeekday(visits.best),
    bestForOffers: readWeekday(asRecord(json.offers).best),
    peakHour: typeof visits.peakHour === 'number' ? visits.peakHour : null,
    monthlyOffers: listOf(json.monthlyOffers).map(month => ({
      label: readText(asRecord(month).label),
      count: readNumberOrZero(asRecord(month).count),
    })),
  }
}

type Dated = readonly { clock: number }[]

export function makeInsights({ visits, offers }: { visits: VisitCounts; offers: Dated }): Insights {
  const weekdays = weekdayNames.map((day, index) => ({ day, visits: visits.weekday[index]?.[0] ?? 0, offers: 0 }))
  for (const { clock } of offers) {
    const weekday = weekdays[spans.weekday(clock)]
    if (weekday) weekday.offers += 1
  }
  // On a tie the earlier day stays.
  const best = (what: 'visits' | 'offers') =>
    weekdays.reduce<Weekday | null>((best, day) => (day[what] > (best?.[what] ?? 0) ? day : best), null)
  return { weekdays, bestForVisits: best('visits'), bestForOffers: best('offers'), peakHour: null, monthlyOffers: [] }
}
