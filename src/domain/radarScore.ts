// How the radar scores a listing. Shared, because the service notifies of matches and the app shows them.

// Whole numbers, because rounding errors of fractions would leave a perfect match just below 100.
export const RADAR_WEIGHTS = { location: 30, price: 25, area: 15, yearBuilt: 10, features: 20 }

/** Each wish with the amenity that it needs. */
export const RADAR_FEATURES = [
  ['requireBalcony', 'hasBalcony'],
  ['requireGarden', 'hasGarden'],
  ['requireElevator', 'hasElevator'],
  ['requireParking', 'hasParking'],
  ['requireFurnished', 'isFurnished'],
  ['requireTwoLevel', 'isTwoLevel'],
] as const

export type RadarWish = (typeof RADAR_FEATURES)[number][0]

export const eachRadarWish = (isWished: (wish: RadarWish) => boolean) =>
  Object.fromEntries(RADAR_FEATURES.map(([wish]) => [wish, isWished(wish)])) as Record<RadarWish, boolean>

/** A maximum price from here up means no limit, because it is the top of the range that can be chosen. */
export const RADAR_TOP_PRICE = { SELL: 5_000_000, RENT: 50_000 }

/** A minimum year up to here means no limit. */
export const RADAR_ANY_YEAR = 1900

export const clampThreshold = (percent: number): number => Math.min(100, Math.max(50, percent))

/** A lower threshold widens the area, up to twice the radius. */
export const radarGeoRadiusLimitKm = (radiusKm: number, threshold: number): number =>
  radiusKm * (1 + (100 - clampThreshold(threshold)) / 50)

// Scores of listings that miss a limit, out of 100.

/** 50 at 10 % over the limit, 0 at 20 %. */
export const scorePriceOverrun = (price: number, maxPrice: number): number =>
  Math.max(0, 100 - ((price - maxPrice) / Math.max(1, maxPrice * 0.1)) * 50)

export function scoreAreaShortfall(area: number, minArea: number): number {
  const floor = minArea * 0.8
  if (area <= floor) return Math.max(0, (area / Math.max(1, minArea)) * 60)
  return 60 + ((area - floor) / Math.max(1, minArea - floor)) * 40
}

/** Falls to 60 over the first 15 years, and to 0 over the next 35. */
export function scoreAge(yearBuilt: number | null, minYear: number): number {
  const gap = minYear - (yearBuilt || RADAR_ANY_YEAR)
  return gap <= 15 ? 100 - (gap / 15) * 40 : Math.max(0, 60 - ((gap - 15) / 35) * 60)
}
