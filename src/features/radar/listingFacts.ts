import { toUpperText } from '@/core/values'
import { oncePerRecord } from '@/core/oncePerRecord'
import { resolveOfferListingPrice } from '@/domain/money'
import { readNumberOrZero } from '@/domain/numberReaders'
import { type Offer } from '@/domain/listing'
import { offerListingCountryIso } from '@/domain/places'

import { RADAR_ANY_YEAR, type TransactionType } from './filters'
import { normalizeSearchText } from './placeNames'

/** What the matchers ask of a listing, in the form in which they compare it: catalogues are long. */
export const listingFacts = oncePerRecord((offer: Offer) => ({
  /** Empty when the listing names none. */
  transactionType: toUpperText(offer.transactionType),
  city: normalizeSearchText(offer.city),
  district: normalizeSearchText(offer.district),
  countryIso: offerListingCountryIso(offer),
  /** What a calibration, whose limit is in PLN, looks at. */
  pricePln: resolveOfferListingPrice(offer).plnAmount || readAmountAmongWords(offer.price),
  yearBuilt: readYear(offer.yearBuilt),
  areaAmongWords: readAmountAmongWords(offer.area),
  bareArea: readBareAmount(offer.area),
  barePlotArea: readBareAmount(offer.plotArea),
  rooms: readRooms(offer.rooms),
}))

/** "1 250 000,50 zł" gives 1250000.5; 0 when the digits make no number. */
function readAmountAmongWords(value: unknown): number {
  const digits = String(value ?? '').replace(/[^\d.,-]/g, '')
  return readBareAmount(digits)
}

/** The whole text has to be a number: "45,5" gives 45.5, and "45 m²" gives 0. */
const readBareAmount = (value: unknown): number =>
  readNumberOrZero(typeof value === 'string' ? value.replace(',', '.') : value)

/** "1998/2004" gives 1998. */
const readYear = (value: unknown): number => parseInt(String(value), 10) || RADAR_ANY_YEAR

/** "3+" gives 3. */
const readRooms = (value: unknown): number => Number(/\d+(\.\d+)?/.exec(String(value).replace(',', '.'))?.[0] ?? 0)

/** A listing that names no type is for sale. */
export const offerTransactionTypeMatches = (offer: Offer, type: TransactionType): boolean =>
  (listingFacts(offer).transactionType || 'SELL') === type

/** A blank city matches every listing. */
export function radarCityMatches(offer: Offer, city: string): boolean {
  const wanted = normalizeSearchText(city)
  return wanted === '' || listingFacts(offer).city === wanted
}
