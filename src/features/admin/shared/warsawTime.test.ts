import { toWarsawClock } from '@/core/dates'

import { formatWarsawDate } from './warsawDate'
import { readMoment } from './warsawTime'

const clockOf = (value: unknown) => new Date(toWarsawClock(readMoment(value))).toISOString().slice(0, 16)

test.each([
  ['2025-01-15T12:00:00Z', '2025-01-15T13:00'],
  ['2025-07-15T12:00:00+00:00', '2025-07-15T14:00'],
  ['2025-07-15T12:00:00.5', '2025-07-15T12:00'],
  ['2025-12-31T23:30:00Z', '2026-01-01T00:30'],
  // Skipped when summer time begins.
  ['2025-03-30 02:30:00', '2025-03-30T03:30'],
])('reads %s as %s in Warsaw time', (value, expected) => expect(clockOf(value)).toBe(expected))

test('reads a time that occurs twice in autumn as the first one, and formats an invalid one as null', () => {
  expect(readMoment('2025-10-26 02:30:00')).toBe(Date.parse('2025-10-26T00:30Z'))
  expect(formatWarsawDate('2025-10-26T01:30:00Z', 'D.MM.YYYY, HH:mm')).toBe('26.10.2025, 02:30')
  expect([undefined, '', 'wczoraj'].map(value => formatWarsawDate(value, 'D'))).toEqual([null, null, null])
})
