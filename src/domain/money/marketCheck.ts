import { isPositive } from '../numberReaders'

/** The averages are for homes on sale: they don't apply to rents and plots. */
export const isMarketKnown = (listing: { transactionType: string | null; propertyType: string | null }): boolean =>
  listing.transactionType !== 'RENT' && listing.propertyType !== 'PLOT'

/** Rounded, in the currency of the price; null without a price or an area. */
export const pricePerSquareMetre = (price: number, area: number): number | null =>
  isPositive(price) && isPositive(area) ? Math.round(price / area) : null

/** PLN per m²: the price, and the monthly rent. */
const cityAverages = {
  Warszawa: { price: 16_500, rent: 85 },
  Kraków: { price: 12_000, rent: 65 },
  Wrocław: { price: 12_000, rent: 65 },
  Trójmiasto: { price: 12_000, rent: 65 },
  Poznań: { price: 12_000, rent: 55 },
  Łódź: { price: 8_500, rent: 55 },
}
const otherCities = { price: 12_000, rent: 60 }

const averagesOf = (city: string) =>
  Object.entries(cityAverages).find(([name]) => name === city.trim())?.[1] ?? otherCities

/** Generated descriptions use different averages. */
const describedAverages: Partial<Record<string, number>> = { Kraków: 13_000, Wrocław: 13_000, Poznań: 13_000 }

export const averagePriceForDescription = (city: string): number => describedAverages[city] ?? averagesOf(city).price

/** A listing for sale. The price is in PLN, like the averages. */
export type SalePrice = { pricePln: number; area: number; city: string }

export type MarketCheck = {
  /** Whole percent above the city's average; negative below it. */
  percent: number
  level: 'low' | 'usual' | 'high'
}

const NOTABLE_PERCENT = 5

/** Null without a price or an area. */
export function marketCheck({ pricePln, area, city }: SalePrice): MarketCheck | null {
  const perMetre = pricePerSquareMetre(pricePln, area)
  if (perMetre === null) return null
  return compareWithAverage(perMetre, averagesOf(city).price)
}

export function compareWithAverage(perMetre: number, average: number): MarketCheck {
  const percent = Math.round(((perMetre - average) / average) * 100)
  const isNotable = Math.abs(percent) >= NOTABLE_PERCENT
  return { percent, level: isNotable ? (percent < 0 ? 'low' : 'high') : 'usual' }
}

/** Yearly income from renting the home out, in percent of the price; 0 if the monthly fee exceeds the rent. */
export function yearlyYield({ pricePln, area, city }: SalePrice, monthlyFee: number): number {
  if (!isPositive(pricePln) || !isPositive(area)) return 0
  const monthly = area * averagesOf(city).rent - monthlyFee
  return Math.max(0, ((monthly * 12) / pricePln) * 100)
}
