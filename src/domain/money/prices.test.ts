/*
 * Fixes the rules for prices by worked numbers, from the conversion between PLN and EUR to the
 * finished texts. The tables for display start from raw listing fields: `resolveOfferListingPrice`
 * or `readListing` reads them first, and the formatter gets the result, so a change in reading
 * shows up here as a wrong text. Expected texts hold non-breaking spaces unless a test replaces
 * them.
 */
import { readListing } from '../listing'
import {
  advancedPriceBoundsToPln,
  convertBetweenCurrencies,
  type DisplayCurrency,
  normalizeListingCurrency,
  switchCurrency,
} from './currency'
import { buildOfferPricePayload, resolveOfferListingPrice, resolveOfferPriceDiscount } from './listingPrice'
import {
  formatAmountWithCurrency,
  formatListedPriceLabel,
  formatMarkerPriceCompact,
  formatOfferPriceDisplay,
} from './priceTexts'

/**
 * Chosen so that 432 000 PLN is exactly 100 000 EUR.
 */
const RATE = 4.32

test('treats any currency but EUR as PLN, and converts to whole units', () => {
  expect(['eur', 'EUR', ' EUR', 'USD', null].map(normalizeListingCurrency)).toEqual(['EUR', 'EUR', 'PLN', 'PLN', 'PLN'])
  expect(convertBetweenCurrencies(432_000, 'PLN', 'EUR', RATE)).toBe(100_000)
  // The rate 0 can't be used. The result still matches 4.32, so the fallback rate has to be the
  // same number.
  expect(convertBetweenCurrencies(100_000, 'EUR', 'PLN', 0)).toBe(432_000)
  expect(convertBetweenCurrencies(1, 'PLN', 'EUR', RATE)).toBe(0)
  // Rounds even when there is nothing to convert.
  expect(convertBetweenCurrencies(2.5, 'EUR', 'EUR', RATE)).toBe(3)
  // An upper bound of 0 means no limit, hence null instead of 0.
  expect(advancedPriceBoundsToPln(100, 0, 'EUR', RATE)).toEqual({ minPln: 432, maxPln: null })
})

// 1350 / 4.32 is 312.5, rounded to 313, and 313 * 4.32 would give 1352. Getting 1350 back needs a
// memory of the previous switch, so the order of these calls matters.
test('switching the currency back returns the original amount, unless the rate has changed', () => {
  const euros = switchCurrency(1350, 'PLN', 'EUR', RATE)
  expect([euros, switchCurrency(euros, 'EUR', 'PLN', RATE)]).toEqual([313, 1350])
  expect(switchCurrency(euros, 'EUR', 'PLN', 5)).toBe(1565)
  // An amount that was rounded down to 0 isn't restored: 0 EUR stays 0 PLN and doesn't become 1.
  expect([switchCurrency(1, 'PLN', 'EUR', RATE), switchCurrency(0, 'EUR', 'PLN', RATE)]).toEqual([0, 0])
})

// Null passes the choice on to the next field, but an empty text ends it. The amount keeps its
// fraction, while the PLN amount is rounded: 450 000.5 becomes 450 001.
test.each([
  ['a text with spaces and a decimal comma', { price: '450\u00a0000,50 ' }, 450_000.5, 'PLN', 450_001],
  ['the next field after null', { priceAmount: null, price: 7 }, 7, 'PLN', 7],
  ['no price if the first field is an empty text', { priceAmount: '', price: 7 }, 0, 'PLN', 0],
  ['no price from "450k"', { price: '450k' }, 0, 'PLN', 0],
  [
    "the service's PLN price instead of a conversion",
    { price: 100, priceCurrency: 'eur', pricePln: '431' },
    100,
    'EUR',
    431,
  ],
  [
    'a converted PLN price if the service sends none',
    { price: 100, price_currency: 'EUR', pricePln: 0 },
    100,
    'EUR',
    432,
  ],
  ['no price without a listing', undefined, 0, 'PLN', 0],
])('reads the price of a listing: %s', (_, offer, amount, currency, plnAmount) => {
  expect(resolveOfferListingPrice(offer, RATE)).toEqual({ amount, currency, plnAmount })
})

test('formats amounts with Polish separators, and a missing price as a text', () => {
  const texts = [0, NaN, 4500, 12_500.5, 1_234_567].map(amount => formatAmountWithCurrency(amount, 'PLN'))
  const noPrice = 'Cena na zapytanie'
  // Polish grouping starts at five digits, so 4500 has no separator.
  expect(texts).toEqual([noPrice, noPrice, '4500 zł', '12\u00a0501 zł', '1\u00a0234\u00a0567 zł'])
  expect(formatAmountWithCurrency(100_000, 'EUR')).toBe('100\u00a0000 €')
})

// The approximate line converts the listing's amount at the rate, 100 000 * 4.32, and so shows 432
// 000 even where the service's PLN price is 431 000.
test.each<[DisplayCurrency, object, string, string | null]>([
  ['PLN', { price: 432_000 }, '432 000 zł', '≈ 100 000 €'],
  ['EUR', { price: 432_000 }, '100 000 €', 'W ofercie: 432 000 zł'],
  ['PLN', { price: 100_000, priceCurrency: 'EUR', pricePln: 431_000 }, '431 000 zł', 'W ofercie: 100 000 €'],
  ['LISTING', { price: 100_000, priceCurrency: 'EUR', pricePln: 431_000 }, '100 000 €', '≈ 432 000 zł'],
  ['EUR', { price: 0 }, 'Cena na zapytanie', null],
])(
  'with the display currency %s, the listing %j shows %j and below it %j',
  (displayPreference, offer, primary, secondary) => {
    const { amount, currency, plnAmount } = resolveOfferListingPrice(offer, RATE)
    const shown = formatOfferPriceDisplay({
      amount,
      listingCurrency: currency,
      pricePln: plnAmount,
      displayPreference,
      rate: RATE,
    })
    // Plain spaces keep the table readable; `text &&` lets a null second line through.
    expect([shown.primary, shown.secondary].map(text => text && text.replace(/\u00a0/g, ' '))).toEqual([
      primary,
      secondary,
    ])
  },
)

test('shortens prices on map markers to thousands and millions', () => {
  // The unit is chosen before rounding, which gives "1000k" and "10.0M". 1.15 is stored slightly
  // below its value and becomes 1.1, while 1.25 is exact and rounds up to 1.3.
  const labels = {
    0: '—',
    999: '999',
    1499: '1k',
    1500: '2k',
    999_600: '1000k',
    1_000_000: '1.0M',
    1_150_000: '1.1M',
    1_250_000: '1.3M',
    9_960_000: '10.0M',
    12_000_000: '12M',
  }
  for (const [amount, label] of Object.entries(labels)) expect(formatMarkerPriceCompact(Number(amount))).toBe(label)
})

test('sends a rounded price, also converted to PLN', () => {
  // The price is rounded before its conversion: 100 000.4 * 4.32 would give 432 002.
  expect(buildOfferPricePayload({ priceString: '100 000,4', priceCurrency: 'EUR', rate: RATE })).toEqual({
    price: '100000',
    priceAmount: 100_000,
    priceCurrency: 'EUR',
    pricePln: 432_000,
  })
  expect(buildOfferPricePayload({ priceString: '', priceCurrency: 'PLN', rate: RATE }).price).toBe('0')
})

test('shows the price before a discount in the same currency as the current price', () => {
  const pln = { isDiscounted: 'false', priceDiscountPercent: ' 12.5 ', listPricePln: 540_000, price: 500_000 }
  const eur = {
    isDiscounted: true,
    priceDiscountPercent: 10,
    previousPrice: 475_200,
    price: 100_000,
    priceCurrency: 'EUR',
  }
  // The percentage counts although the flag is the text "false".
  expect(resolveOfferPriceDiscount(pln)).toEqual({ isDiscounted: true, discountPercent: 12.5, listPricePln: 540_000 })
  const formerPrice = (offer: object, preference: DisplayCurrency) =>
    formatListedPriceLabel(readListing({ id: 1, ...offer })!, RATE, preference)
  expect(formerPrice(pln, 'PLN')).toBe('540\u00a0000 zł')
  expect(formerPrice(pln, 'EUR')).toBe('125\u00a0000 €')
  expect(formerPrice(pln, 'LISTING')).toBe('540\u00a0000 zł')
  // 475 200 / 432 000 is 1.1, which raises the 100 000 EUR to 110 000.
  expect(formerPrice(eur, 'LISTING')).toBe('110\u00a0000 €')
  // The label is null only for a discount of 0, so reading has to drop the 10 percent when there
  // is no previous price.
  expect(formerPrice({ ...eur, previousPrice: 0 }, 'PLN')).toBeNull()
})
