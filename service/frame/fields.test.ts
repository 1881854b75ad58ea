/*
 * Runs single fields on values at the edge of what they accept; an expected `null` means that the
 * field has to throw.
 */
import { type Field, decimal, price, time } from './fields'

test.each<[string, Field<number>, unknown, number | null]>([
  ['typed digits', price, ' 450000 ', 450_000],
  ['a hexadecimal number', price, '0x10', null],
  ['a price of 16 digits', price, 4_500_000_000_000_000, null],
  ['a fraction', decimal(), '-52.5', -52.5],
  ['no number', decimal(), '', null],
  ['a date', time, '2026-03-10T12:00:00Z', Date.UTC(2026, 2, 10, 12)],
  ['the last date that a clock can hold', time, '+275760-09-13T00:00:00.000Z', null],
])('%s', (_case, field, value, expected) => {
  // Wrapped in a function, so that `toThrow` can catch what the field throws.
  const read = () => field(value, 'field')
  if (expected === null) expect(read).toThrow()
  else expect(read()).toBe(expected)
})
