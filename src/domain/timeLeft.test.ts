/*
 * Checks countdown parts, the future test and urgency colours against a fixed clock, so that
 * results don't depend on the day of the run.
 */
import { countdownUrgencyColor, getCountdownParts, isFuture } from './timeLeft'

const NOW = Date.parse('2030-01-01T10:00:00Z')

// An instant 999 ms ahead still gives parts, all 0, because null is kept for moments that have
// come or can't be parsed.
test.each<[string | number | null, object | null]>([
  ['2030-01-02T11:01:01.500Z', { days: 1, hours: 1, minutes: 1, seconds: 1 }],
  [NOW + 999, { days: 0, hours: 0, minutes: 0, seconds: 0 }],
  [NOW, null],
  ['jutro', null],
  [null, null],
])('the time left until %j is %j', (moment, parts) => {
  expect(getCountdownParts(moment, NOW)).toEqual(parts)
  expect(isFuture(moment, NOW)).toBe(parts !== null)
})

test('colours a countdown orange in the last 48 hours, and red in the last 24', () => {
  // The limits are strict: exactly 48 hours is already amber, exactly 24 already red.
  const hours = [49, 48, 25, 24].map(count => countdownUrgencyColor(count * 3_600_000))
  expect(hours).toEqual(['#10B981', '#F59E0B', '#F59E0B', '#EF4444'])
})
