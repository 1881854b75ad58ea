import { toWarsawClock } from '@/core/dates/warsawClock'

const HOUR = 3_600_000
const DAY = 24 * HOUR

/** Periods of the visit statistics. Each function returns the period's number for a time on Warsaw's clocks. */
export const spans = {
  day: (clock: number) => Math.floor(clock / DAY),
  month: (clock: number) => new Date(clock).getUTCFullYear() * 12 + new Date(clock).getUTCMonth(),
  year: (clock: number) => new Date(clock).getUTCFullYear(),
  /** 0 to 23, over all days. */
  hour: (clock: number) => Math.floor((clock % DAY) / HOUR),
  /** Sunday is 0. */
  weekday: (clock: number) => new Date(clock).getUTCDay(),
}

export type Span = keyof typeof spans

/** By the numbers that `spans` returns. */
export type VisitCounts = Record<Span, Readonly<Record<number, readonly [pageViews: number, addresses: number]>>>

export const eachSpan = <Value>(make: (span: Span) => Value) =>
  Object.fromEntries(Object.keys(spans).map(span => [span, make(span as Span)])) as Record<Span, Value>

type Tally = { pageViews: number; addresses: Set<string> }

/** Counts page views, and the different IP addresses that they came from. */
export function makeVisitCounter() {
  const tallies = eachSpan(() => new Map<number, Tally>())
  return {
    add(time: number, address: string) {
      const clock = toWarsawClock(time)
      for (const span of Object.keys(spans) as Span[]) {
        const number = spans[span](clock)
        let tally = tallies[span].get(number)
        if (!tally) tallies[span].set(number, (tally = { pageViews: 0, addresses: new Set() }))
        tally.pageViews++
        tally.addresses.add(address)
      }
    },
    read: (): VisitCounts =>
      eachSpan(span =>
        Object.fromEntries(
          [...tallies[span]].map(([number, { pageViews, addresses }]) => [number, [pageViews, addresses.size]]),
        ),
      ),
  }
}
