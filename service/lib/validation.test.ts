/*
 * Checks the request fields by calling them directly with a value and a field name. Tables cover
 * numbers, dates and short texts; the later tests cover long and blank texts, then the total run
 * time on huge input.
 */
import { type Field, decimal, email, nullable, phone, price, text, time, webAddress } from './validation'

// A null result means that the field must throw. The 16-digit price is still a safe integer, so
// the 1e12 maximum is what refuses it.
test.each<[string, Field<number>, unknown, number | null]>([
  ['reads digits with spaces around them', price, ' 450000 ', 450_000],
  ['refuses a hexadecimal number', price, '0x10', null],
  ['refuses a price of 16 digits', price, 4_500_000_000_000_000, null],
  ['reads a negative fraction', decimal(), '-52.5', -52.5],
  ['refuses an empty number', decimal(), '', null],
  ['reads a date', time, '2026-03-10T12:00:00Z', Date.UTC(2026, 2, 10, 12)],
  ['refuses the last date that JavaScript can represent', time, '+275760-09-13T00:00:00.000Z', null],
])('%s', (_case, field, value, expected) => {
  const read = () => field(value, 'field')
  if (expected === null) expect(read).toThrow()
  else expect(read()).toBe(expected)
})

// A `max` of 60 is below `LONG`, so tabs and line breaks become one space.
test.each([
  ['loses control characters', 'Dom\u0007 nad\tjeziorem\u0001', 'Dom nad jeziorem'],
  ['gets spaces in place of line breaks', 'Dom\vnad\u2028jeziorem', 'Dom nad jeziorem'],
  ['loses characters that change the text direction', '\u202eAla\u2069 Kos\u200f', 'Ala Kos'],
  ['keeps the invisible characters of a flag emoji', '🏴\u{e0067}\u{e0062}\u{e007f}', '🏴\u{e0067}\u{e0062}\u{e007f}'],
])('a single-line text %s', (_case, typed, kept) => expect(text({ max: 60 })(typed, 'title')).toBe(kept))

test('a multi-line text keeps its line breaks, and one of invisible characters counts as empty', () => {
  expect(text({ max: 2000 })('\u0002Jeden\r\n\tDwa\u0008\vTrzy ', 'description')).toBe('Jeden\r\n\tDwa\nTrzy')
  // `text` turns these into an empty string, which is below its minimum of 1; `nullable` returns
  // null without calling the field.
  for (const empty of ['\u200b\u2060', '\u3164', '\u2800 \u00ad']) {
    expect(() => text()(empty, 'name')).toThrow()
    expect(nullable(text())(empty, 'note')).toBeNull()
  }
})

test('validates even very long texts within seconds, whatever they contain', () => {
  const fields: Field<unknown>[] = [price, decimal(), time, text(), text({ max: 60 }), email, phone, webAddress]
  const startedAt = performance.now()
  // 8 fields, 10 parts and 3 endings make 240 calls, which share the five seconds. A wrong last
  // character forces a pattern to backtrack.
  for (const field of fields)
    for (const part of ['1', '1.', '0', ' ', '\t', 'a', '\u0001', '\u200f', '@', 'http://'])
      for (const end of ['', 'x', ' ']) {
        try {
          field(part.repeat(240_000 / part.length) + end, 'field')
        } catch {}
      }
  // Guards against regular expressions with exponential run time.
  expect(performance.now() - startedAt).toBeLessThan(5000)
})
