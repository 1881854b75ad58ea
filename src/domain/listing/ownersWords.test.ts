import * as fc from 'fast-check'

import { scaledRuns } from '@/testing/simulation'

import { formatOfferDescriptionForDisplay, readDescription } from '../descriptionText'
import { updateGeneratedText, formatPlainAmount } from './describedHome'
import { linesWithHouseNumber, publicStreet } from './describedPlace'

// Owners' texts stay as written, except for generated lines.

const blank = fc.constantFrom(' ', '\u00a0')
/** Ends a sentence or line, so that an address can't continue behind it. */
const end = fc.constantFrom('. ', '! ', ', ', '\n', '\n\n\n\n', ' – ', ' 🏡🌳 ', ' (', '), ')
const amount = fc.integer({ min: 1, max: 1_500_000 })
const grouped = (digits: number, space: string) => String(digits).replace(/\B(?=(\d{3})+$)/g, space)

/** Text by the owner that the app must not change. */
const phrase = fc.oneof(
  fc.constantFrom(
    ...['>>> BEZPOŚREDNIO <<<', '<<< tylko dziś >>>', 'las > 2 km, dojazd < 10 min', 'balkon <i wiele innych>', '<3'],
    ...[
      'OKAZJA',
      'EKSKLUZYWNA',
      'CENA RYNKOWA',
      'nowe 3 łazienki',
      'słoneczny 25-metrowy salon',
      'działka leśna 12 ar',
    ],
    ...[
      '„Pod Lasem”',
      '👩‍👩‍👧 + 🐕',
      'A & B',
      '100% własność',
      'Cena: do rozmowy',
      'Adres: za kościołem',
      '$& $1 \\d+ [a-z',
    ],
  ),
  fc
    .tuple(fc.constantFrom('Miejsce w garażu:', 'Czynsz:', 'Cena:', '💰 Cena:'), amount, blank)
    .map(([what, zloty, space]) => `${what} ${grouped(2 * zloty + 1, space)}${space}zł`),
  // Random text may be HTML by chance.
  fc.string({ unit: 'grapheme', maxLength: 12 }).filter(text => !/<[/!a-z]|&/i.test(text)),
)

const text = fc.array(fc.tuple(phrase, end)).map(parts => parts.flat().join(''))

const forAll = <Values extends [unknown, ...unknown[]]>(
  values: { [Index in keyof Values]: fc.Arbitrary<Values[Index]> },
  check: (...values: Values) => void,
) => fc.assert(fc.property(...values, check), { numRuns: scaledRuns(1500) })

test('keeps a description as written, and removes only the tags of HTML', () => {
  const wordsOf = (written: string) => written.replace(/\s/g, '')
  const tags = fc.constantFrom(
    ['<p>', '</p>'],
    ['<B>', '</B>'],
    ['<li>', '</li>'],
    ['<a href="https://x.pl/?a=1">', '</a>'],
  )
  forAll([text, tags], (written, [open, close]) => {
    expect(readDescription(written)).toBe(written)
    const shown = formatOfferDescriptionForDisplay(written)
    expect(wordsOf(shown)).toBe(wordsOf(written))
    expect(formatOfferDescriptionForDisplay(shown)).toBe(shown)
    expect(wordsOf(formatOfferDescriptionForDisplay(`${open}${written}${close}<br/>`))).toBe(wordsOf(written))
  })
})

test('processes even very long and malformed descriptions within seconds', () => {
  const startedAt = performance.now()
  for (const part of ['<!--', '<p><small>Import OtoDom', '<a ', '<br>', ' ', '\n', 'Ogrodowa 7 ', '7', '7 ', 'a'])
    for (const end of ['', 'x', '>']) {
      const long = part.repeat(400_000 / part.length) + end
      formatOfferDescriptionForDisplay(`<b>Dom</b>${long}`)
      for (const street of ['Ogrodowa 7', long]) linesWithHouseNumber(long, { street, isExactLocation: false })
    }
  // A row of unclosed comments once took minutes.
  expect(performance.now() - startedAt).toBeLessThan(5000)
})

test('publicStreet and linesWithHouseNumber accept any text as the street', () => {
  forAll([text, phrase, fc.boolean()], (written, street, isExactLocation) => {
    expect(typeof publicStreet({ street, isExactLocation, localityCountryCode: 'FR' })).toBe('string')
    expect(typeof linesWithHouseNumber(written + street, { street, isExactLocation })).toBe('string')
  })
})

test('updateGeneratedText changes only generated lines', () => {
  const home = fc
    .record({ price: amount, area: fc.integer({ min: 10, max: 500 }), isExactLocation: fc.boolean(), street: phrase })
    .map(({ price, area, ...place }) => ({
      ...place,
      transactionType: 'SELL',
      propertyType: 'FLAT',
      city: 'Łódź',
      priceCurrency: 'PLN' as const,
      // Even, because the prices of garages in `phrase` are odd.
      price: String(2 * price),
      area: String(area),
    }))
  forAll([text, text, home, home], (above, below, before, now) => {
    const write = ({ price }: typeof before) =>
      `${above}\n💰 Cena: ${formatPlainAmount(Number(price))}, ostatnia\n${below}`
    const followed = updateGeneratedText(write(before), before, now, 4)
    expect(followed).toBe(write(now))
    expect(updateGeneratedText(followed, before, now, 4)).toBe(followed)
    expect(updateGeneratedText(followed, now, now, 4.5)).toBe(followed)
  })
})

test('replaces a removed price in generated lines with a dash, and the dash with the next price', () => {
  const place = { city: 'Łódź', street: '', isExactLocation: true }
  const kind = { transactionType: 'SELL', propertyType: 'FLAT', area: '50' }
  const home = { ...place, ...kind, price: '820000', priceCurrency: 'PLN' as const }
  const text = 'Cena: 820\u00a0000\u00a0zł. Zapraszam.\n💰 Cena: 820\u00a0000 PLN'
  const unpriced = { ...home, price: '' }
  const without = updateGeneratedText(text, home, unpriced, 4)
  expect(without).toBe('Cena: —. Zapraszam.\n💰 Cena: —')
  expect(updateGeneratedText(without, unpriced, home, 4)).toBe(text)
})
