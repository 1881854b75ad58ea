/*
 * Checks the way from raw listings to cards, the reading of the feed, and the scores that swipes
 * lead to. Listings go through `toDiscoveryCards` with a fixed time, and directions are folded
 * into a taste profile that `tasteMatch` then applies to a card.
 */
import { type JsonRecord } from '@/core/read'
import { formatOfferPriceDisplay, type ListingPrice } from '@/domain/money'
import { settings } from '@/settings'
import { makeSampleOffer } from '@/testing/fixtures'

import { extractImagesFromOffer, toDiscoveryCards } from './discoveryCard'
import { parseDiscoveryFeedItems } from './loadDeck'
import { learnTaste, NO_TASTE, type SwipeDirection, tasteMatch } from './taste'

/**
 * A fixed time keeps the ages in days independent of the day the tests run.
 */
const NOW = Date.parse('2026-03-12T00:00:00Z')
/**
 * Listings that have ended or lack a price are filtered out, so `fields` must leave a valid one
 * for the `!` to hold.
 */
const cardOf = (fields: JsonRecord) => toDiscoveryCards([makeSampleOffer(1, fields)], NOW)[0]!

/**
 * Number formats may separate groups with non-breaking spaces, so all whitespace becomes plain
 * spaces before comparing.
 */
const shown = (price: ListingPrice | null, displayPreference: 'PLN' | 'LISTING') =>
  price &&
  formatOfferPriceDisplay({
    amount: price.amount,
    listingCurrency: price.currency,
    pricePln: price.servicePln,
    displayPreference,
    rate: 4,
  }).primary.replace(/\s/g, ' ')

test('keeps the original price in its own currency, and has none if the price never fell', () => {
  const inEuro = { price: 225_000, priceAmount: 225_000, priceCurrency: 'EUR', pricePln: 900_000 }
  // `listPricePln` is in PLN whatever the listing's currency, so both preferences show zł.
  const fallen = cardOf({ ...inEuro, isDiscounted: true, listPricePln: 1_000_000 })
  expect(shown(fallen.originalPrice, 'PLN')).toBe('1 000 000 zł')
  expect(shown(fallen.originalPrice, 'LISTING')).toBe('1 000 000 zł')
  // In millions: 1.05, 1.02 and 1 times the first price, then the midpoint (1 + 0.9) / 2 = 0.95,
  // then the current price.
  expect(fallen.priceHistory).toEqual([1.05, 1.02, 1, 0.95, 0.9])
  // A null `listPricePln` falls through to `previousPrice`, which takes the listing's own
  // currency.
  const { originalPrice } = cardOf({ ...inEuro, listPricePln: null, previousPrice: 250_000 })
  expect(shown(originalPrice, 'LISTING')).toBe('250 000 €')
  // Prices that never fell have no history.
  expect(cardOf(inEuro)).toMatchObject({ originalPrice: null, priceHistory: [] })
})

test('fills a card with defaults if the listing lacks fields', () => {
  expect(cardOf({ createdAt: '2026-03-11T12:00:00Z' }).daysOnMarket).toBe(1)
  // 10 days and 14 hours round up to 11.
  expect(cardOf({ createdAt: '2026-03-01T10:00:00Z' }).daysOnMarket).toBe(11)
  expect(cardOf({ city: 'Reszta kraju', district: 'Pruszków' }).location).toBe('Pruszków, Polska')
  // Without `createdAt` the age is 0, which is raised to 1, and without photos a placeholder fills
  // `images`.
  const [bare] = toDiscoveryCards([{ price: '1 250 000 zł' }], NOW)
  expect(bare).toMatchObject({ title: '', location: '', area: 0, daysOnMarket: 1, pricePln: 1_250_000 })
  expect(bare!.images).toHaveLength(1)
})

test('collects the photos from all known fields, cover first, without duplicates', () => {
  const origin = settings.serviceOrigin
  // `images` is JSON and `gallery` a comma-separated text. `mainImage` comes first though it is
  // listed later, and its repetition in `photos` is dropped with the empty entries.
  const offer = {
    images: '["/uploads/2.jpg", {"src": "//example.com/3.jpg"}]',
    gallery: 'uploads/4.jpg, https://example.com/5.jpg',
    mainImage: '/uploads/1.jpg',
    photos: ['/uploads/1.jpg', null, ' '],
  }
  expect(extractImagesFromOffer(offer)).toEqual([
    `${origin}/uploads/1.jpg`,
    `${origin}/uploads/2.jpg`,
    'https://example.com/3.jpg',
    `${origin}/uploads/4.jpg`,
    'https://example.com/5.jpg',
  ])
})

test('reads feed items under all known field names, and drops invalid ones', () => {
  // An empty `id` makes the second item invalid even though it has an `offerId`. A score that is
  // no number becomes null, but the item stays.
  const items = [{ offerId: 5, matchScore: 87.4 }, { id: '', offerId: 6 }, { id: 7, score: 'high', reason: 3 }, 'none']
  expect(parseDiscoveryFeedItems({ items })).toMatchObject([
    { id: 5, score: 87, reason: null },
    { id: 7, score: null, reason: '3' },
  ])
  expect(parseDiscoveryFeedItems('<html>')).toEqual([])
})

const place = (location: string, pricePln: number, area: number) => ({ location, pricePln, area })
const wola = place('Wola, Warszawa', 1_250_000, 60)
/**
 * Replays swipes on the same listing, starting from no taste; without directions it returns
 * `NO_TASTE` itself.
 */
const after = (...directions: SwipeDirection[]) =>
  directions.reduce((taste, direction) => learnTaste(taste, wola, direction), NO_TASTE)

// The liked district is recognised even as `wola`, in lower case and without its city.
test.each([
  ['there were no swipes yet', after(), wola, 50, 'trying'],
  ['the price is close', after('right'), place('Mokotów, Warszawa', 1_400_000, 100), 62, 'price'],
  ['price and size are close', after('up'), place('Mokotów, Warszawa', 1_400_000, 60), 72, 'price'],
  ['the price is far off', after('right'), place('Mokotów, Warszawa', 4_000_000, 100), 40, 'trying'],
  ['the district is liked', after('right', 'right'), place('wola', 1_250_000, 60), 82, 'location'],
  ['the district was often skipped', after('left', 'left', 'left', 'left'), wola, 35, 'rareLocation'],
] as const)("scores a listing's match with the user's taste if %s", (_, taste, card, score, reason) => {
  // The reason is a complete text key, which the card passes straight to `t`.
  expect(tasteMatch(card, taste)).toEqual({ score, reason: `discovery.match.${reason}` })
})
