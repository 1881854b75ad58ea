import { type Field, decimal, email, nullable, phone, price, text, time, webAddress } from './validation'

test.each<[string, Field<number>, unknown, number | null]>([
  ['typed digits', price, ' 450000 ', 450_000],
  ['a hexadecimal number', price, '0x10', null],
  ['a price of 16 digits', price, 4_500_000_000_000_000, null],
  ['a fraction', decimal(), '-52.5', -52.5],
  ['no number', decimal(), '', null],
  ['a date', time, '2026-03-10T12:00:00Z', Date.UTC(2026, 2, 10, 12)],
  ['the last date that a clock can hold', time, '+275760-09-13T00:00:00.000Z', null],
])('%s', (_case, field, value, expected) => {
  const read = () => field(value, 'field')
  if (expected === null) expect(read).toThrow()
  else expect(read()).toBe(expected)
})

test.each([
  ['what came along from a page', 'Dom\u0007 nad\tjeziorem\u0001', 'Dom nad jeziorem'],
  ['the line ends of a word processor', 'Dom\vnad\u2028jeziorem', 'Dom nad jeziorem'],
  ['signs that turn the line round', '\u202eAla\u2069 Kos\u200f', 'Ala Kos'],
  ['a flag, which is made of unseen signs, too', '🏴\u{e0067}\u{e0062}\u{e007f}', '🏴\u{e0067}\u{e0062}\u{e007f}'],
])('a short text loses %s', (_case, typed, kept) => expect(text({ max: 60 })(typed, 'title')).toBe(kept))

test('a text in lines keeps them, and one that shows nothing is none', () => {
  expect(text({ max: 2000 })('\u0002Jeden\r\n\tDwa\u0008\vTrzy ', 'description')).toBe('Jeden\r\n\tDwa\nTrzy')
  for (const empty of ['\u200b\u2060', '\u3164', '\u2800 \u00ad']) {
    expect(() => text()(empty, 'name')).toThrow()
    expect(nullable(text())(empty, 'note')).toBeNull()
  }
})

test('no text keeps others waiting, however long and odd it is', () => {
  const fields: Field<unknown>[] = [price, decimal(), time, text(), text({ max: 60 }), email, phone, webAddress]
  const startedAt = performance.now()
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
