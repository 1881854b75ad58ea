/*
 * Checks the change of rate at 8:00 in Warsaw, which is 7:00 UTC in winter and 6:00 in summer.
 */
import { rateDay } from './routes'

test.each([
  ['2026-03-11T06:59:00Z', '2026-03-10'],
  ['2026-03-11T07:00:00Z', '2026-03-11'],
  ['2026-07-01T05:59:00Z', '2026-06-30'],
  ['2026-03-29T06:00:00Z', '2026-03-29'], // clocks went forward that night
])('at %s, the exchange rate of %s applies', (now, day) => expect(rateDay(Date.parse(now))).toBe(day))
