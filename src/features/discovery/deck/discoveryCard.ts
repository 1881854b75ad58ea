import { asRecord, firstFilled, isRecord, readText, readTime } from '@/core/read'
import { isOfferClosed, type Offer, offerOwnerIds, offerTitle } from '@/domain/listing'
import { resolveMediaUrl } from '@/domain/mediaUrl'
import { DEFAULT_EUR_PLN_RATE, type ListingPrice, plnPriceOf, readListingPrice } from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { formatLocationLabel, readDistrict, REST_OF_COUNTRY_CITY } from '@/domain/places'
import { settings } from '@/settings'

/** The facts on a card. Missing texts are empty. */
export type DiscoveryCard = {
  id: string
  ownerIds: readonly number[]
  title: string
  /** District and city. */
  location: string
  price: ListingPrice
  /** The first asking price, in its original currency; null if the price never fell. */
  originalPrice: ListingPrice | null
  pricePln: number
  /** In millions of PLN, ending with the current price; empty if the price never fell. */
  priceHistory: readonly number[]
  /** In m². */
  area: number
  daysOnMarket: number
  /** At least one. */
  images: readonly string[]
}

/** Listings that have ended or name no price are left out. */
export const toDiscoveryCards = (offers: readonly Offer[], now = Date.now()): DiscoveryCard[] =>
  offers
    .filter(offer => !isOfferClosed(offer, now))
    .map(offer => readCard(offer, now))
    .filter(card => card.price.amount > 0)

function readCard(offer: Offer, now: number): DiscoveryCard {
  const title = offerTitle(offer)
  const city = readText(offer.city)
  const price = readListingPrice(offer)
  const pricePln = plnPriceOf(price, DEFAULT_EUR_PLN_RATE)
  const originalPrice = readOriginalPrice(offer, price)
  const originalPln = plnPriceOf(originalPrice, DEFAULT_EUR_PLN_RATE)
  const hasFallen = originalPln > pricePln
  return {
    id: readText(offer.id) || [title, city, Math.random()].join('-'),
    ownerIds: offerOwnerIds(offer),
    title,
    location: readLocation(offer, city),
    price,
    originalPrice: hasFallen ? originalPrice : null,
    pricePln,
    priceHistory: hasFallen ? buildPriceHistory(pricePln, originalPln) : [],
    area: Math.max(0, Math.round(readLooseNumber(offer.area))),
    daysOnMarket: Math.max(1, Math.round((now - (readTime(offer.createdAt) || now)) / DAY_MS)),
    images: extractImagesFromOffer(offer),
  }
}

const DAY_MS = 86_400_000

/** The smaller place first. */
function readLocation({ district, localityCountry }: Offer, city: string) {
  if (city === REST_OF_COUNTRY_CITY) return formatLocationLabel(city, district, '', localityCountry)
  return [readDistrict(district), city].filter(Boolean).join(', ')
}

function readOriginalPrice(offer: Offer, price: ListingPrice): ListingPrice {
  const { listPricePln, originalPrice, previousPrice, priceStart } = offer
  const amount = readLooseNumber(listPricePln ?? originalPrice ?? previousPrice ?? priceStart)
  if (amount <= 0) return price
  return listPricePln == null
    ? { amount, currency: price.currency, servicePln: 0 }
    : { amount, currency: 'PLN', servicePln: amount }
}

/** The steps between the first and the current price are unknown, so the curve shows only the direction. */
function buildPriceHistory(pricePln: number, originalPln: number): number[] {
  const now = Math.max(0.001, pricePln / 1_000_000)
  const start = originalPln / 1_000_000
  return [1.05 * start, 1.02 * start, start, (start + now) / 2, now].map(value => Math.round(value * 100) / 100)
}

// prettier-ignore
const COVER_NAMES = [
  'image', 'imageUrl', 'thumbnail', 'thumbnailUrl', 'photo', 'cover', 'coverImage', 'mainImage', 'mainPhoto',
  'featuredImage',
]
const LIST_NAMES = ['images', 'photos', 'gallery', 'media']

/** Every photo, whatever field holds it, the cover first. */
export function extractImagesFromOffer(offer: Offer): string[] {
  const [firstMedium] = parseMaybeArray(offer.media)
  const entries = [
    ...COVER_NAMES.map(name => offer[name]),
    asRecord(firstMedium).url,
    ...LIST_NAMES.flatMap(name => parseMaybeArray(offer[name])),
  ]
  const addresses = entries
    .map(entry => resolveMediaUrl(isRecord(entry) ? firstFilled(entry.url, entry.src, entry.uri, entry.path) : entry))
    .filter(address => address !== null)
  return addresses.length > 0 ? [...new Set(addresses)] : [settings.placeholderPhotos[0]!]
}

/** Accepts an array, JSON or a comma-separated text. */
function parseMaybeArray(value: unknown): unknown[] {
  if (Array.isArray(value)) return value
  if (typeof value !== 'string') return []
  try {
    const parsed: unknown = JSON.parse(value)
    return Array.isArray(parsed) ? parsed : []
  } catch {
    return value.split(',')
  }
}
