import { type JsonRecord, readText } from '@/core/read'
import { toUpperText } from '@/core/values'
import { normalizeOfferPropertyType, readTransactionType } from '@/domain/listing'
import { readLooseNumber } from '@/domain/numberReaders'

export const marketTypes = [
  { id: 'ALL', title: 'Wszystkie' },
  { id: 'FLAT', title: 'Mieszkanie' },
  { id: 'HOUSE', title: 'Dom' },
  { id: 'PLOT', title: 'Działka' },
  { id: 'PREMISES', title: 'Lokal użytkowy' },
] as const

export type MarketType = (typeof marketTypes)[number]['id']

export type MarketOffer = {
  /** Creation time, as Warsaw time. */
  clock: number
  type: Exclude<MarketType, 'ALL'> | null
  /** False for rejected offers, and those without a price or an area. */
  counts: boolean
  /** The price is per month. */
  isForRent: boolean
  price: number
  area: number
  countryCode: string
  countryName: string
  city: string
  district: string
}

/** Reads any notation: "1 234 567,50 zł", "500.000". */
function readPrice(value: unknown): number {
  if (typeof value === 'number') return Number.isFinite(value) ? Math.max(0, value) : 0
  const [digits = ''] = /\d[\d\s.,]*/.exec(readText(value)) ?? []
  const [, whole = '', decimals = ''] = /^(.*?)(?:[.,](\d{1,2}))?$/.exec(digits.replace(/\s|[.,]$/g, '')) ?? []
  return Number(`${whole.replace(/\D/g, '')}.${decimals}`) || 0
}

export function readMarketOffer(json: JsonRecord): Omit<MarketOffer, 'clock'> {
  const price = readPrice(json.price)
  const area = Math.max(0, readLooseNumber(json.area))
  const countryCode = toUpperText(json.localityCountryCode).slice(0, 8) || 'PL'
  const district = readText(json.district)
  return {
    type: normalizeOfferPropertyType(json.propertyType),
    counts: price > 0 && area > 0 && toUpperText(json.status) !== 'REJECTED',
    isForRent: readTransactionType(json.transactionType) === 'RENT',
    price,
    area,
    countryCode,
    countryName: readText(json.localityCountry) || (countryCode === 'PL' ? 'Polska' : countryCode),
    city: readText(json.city) || 'Nieznane miasto',
    district: district && district.toUpperCase() !== 'OTHER' ? district : 'Pozostałe',
  }
}

/** Level of the analysis: all countries, the cities of one, or the districts of a city. */
export type MarketPlace = { countryCode?: string; countryName?: string; city?: string }

export type MarketBucket = {
  key: string
  title: string
  /** Sale price in PLN per m²: total price by total area, so that large homes weigh more. 0 if nothing is for sale. */
  average: number
  count: number
  /** Percent of this level's offers. */
  share: number
}

type MarketView = {
  /** The dearest first. */
  buckets: readonly MarketBucket[]
  average: number
  count: number
}

type Sum = { title: string; price: number; area: number; count: number }

const averageOf = ({ price, area }: Sum) => (area > 0 ? Math.round(price / area) : 0)

export function viewMarket(offers: readonly MarketOffer[], type: MarketType, place: MarketPlace): MarketView {
  const { countryCode, city } = place
  const groups = new Map<string, Sum>()
  const all: Sum = { title: '', price: 0, area: 0, count: 0 }
  for (const offer of offers) {
    if (!offer.counts || (type !== 'ALL' && offer.type !== type)) continue
    if (countryCode !== undefined && offer.countryCode !== countryCode) continue
    if (city !== undefined && offer.city !== city) continue
    const key = countryCode === undefined ? offer.countryCode : city === undefined ? offer.city : offer.district
    let group = groups.get(key)
    if (!group) {
      const title = countryCode === undefined ? offer.countryName : key
      groups.set(key, (group = { title, price: 0, area: 0, count: 0 }))
    }
    for (const sum of [group, all]) {
      sum.count += 1
      if (offer.isForRent) continue
      sum.price += offer.price
      sum.area += offer.area
    }
  }
  const buckets = [...groups].map(([key, group]) => ({
    key,
    title: group.title,
    average: averageOf(group),
    count: group.count,
    share: Math.round((group.count / all.count) * 100),
  }))
  return { buckets: buckets.sort((a, b) => b.average - a.average), average: averageOf(all), count: all.count }
}

/** Number of offers by type, in all places. Leaves out those whose `counts` is false. */
export function countTypes(offers: readonly MarketOffer[]): Record<MarketType, number> {
  const counts = { ALL: 0, FLAT: 0, HOUSE: 0, PLOT: 0, PREMISES: 0 }
  for (const { counts: isCounted, type } of offers) {
    if (!isCounted) continue
    counts.ALL += 1
    if (type) counts[type] += 1
  }
  return counts
}
