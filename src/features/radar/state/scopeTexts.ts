/*
 * Builds the short translated texts that describe a calibration: one line for the active one, and
 * a title with a subtitle for the list of recent ones. Both builders ask `areaOf` whether a map
 * area applies, and fall back to the city and its districts when there is none. They share the
 * transaction and property type texts, but word the place differently. Nothing here keeps state,
 * so the result depends on the calibration and the current translations.
 */
import { plural, t } from '@/core/i18n'
import { flagEmojiFromIso2 } from '@/core/phone'
import { DEFAULT_LOCALITY_COUNTRY, localityCountryIso, REST_OF_COUNTRY_CITY } from '@/domain/places'
import { RADAR_ANY_YEAR, radarGeoRadiusLimitKm } from '@/domain/radarScore'

import { hasRadarPriceLimit, type RadarFilters } from '../matching/filters'
import { areaOf, type Calibration } from './calibration'

const transactionText = ({ transactionType }: RadarFilters) =>
  t(transactionType === 'RENT' ? 'radar.home.transactionRentShort' : 'radar.home.transactionSellShort')

/**
 * Keyed by property type. COMMERCIAL and PREMISES share one text.
 */
const typeTexts = {
  ALL: 'radar.home.propertyAny',
  FLAT: 'radar.home.propertyFlat',
  HOUSE: 'radar.home.propertyHouse',
  PLOT: 'radar.home.propertyPlot',
  COMMERCIAL: 'radar.home.propertyPremises',
  PREMISES: 'radar.home.propertyPremises',
} as const

const typeText = ({ propertyType }: RadarFilters) => t(typeTexts[propertyType])

/** One-line summary of a calibration. */
export function buildRadarActiveScopeLine(calibration: Calibration): string {
  const { filters } = calibration
  return t('radar.home.scope.line', {
    where: whereText(calibration),
    transaction: transactionText(filters),
    propertyType: typeText(filters),
  })
}

/**
 * Picks the first case that fits: a map area, the whole city, one district, or a number of
 * districts.
 */
function whereText(calibration: Calibration) {
  const { city, localityCountry, localityCountryCode, selectedDistricts, matchThreshold } = calibration.filters
  const flag = flagEmojiFromIso2(localityCountryIso(localityCountryCode, localityCountry))
  const [district] = selectedDistricts
  // For the rest of the country the first district serves as the place name, so 'Reszta kraju'
  // with 'Pcim' reads as Pcim. Without a district the city value itself stays. A blank city gives
  // way to the default country.
  const isElsewhere = city === REST_OF_COUNTRY_CITY && district !== undefined
  const place = { city: isElsewhere ? district : city.trim() || DEFAULT_LOCALITY_COUNTRY, flag }
  const area = areaOf(calibration)
  if (area) {
    // Shows the radius that matching allows, not the picked one: 2 km at a threshold of 75 gives
    // 3, shown as "3,0".
    const km = radarGeoRadiusLimitKm(area.radiusKm, matchThreshold).toFixed(1).replace('.', ',')
    return t('radar.home.scope.areaKm', { ...place, km })
  }
  if (district === undefined) return t('radar.home.scope.wholeCity', place)
  const count = selectedDistricts.length
  if (count === 1) return t('radar.home.scope.singleDistrict', { ...place, district })
  const forms = {
    one: 'radar.home.scope.multiDistrictOne',
    few: 'radar.home.scope.multiDistrictFew',
    many: 'radar.home.scope.multiDistrictMany',
  } as const
  return t(plural(count, forms), { ...place, count })
}

/** Two-line summary of a calibration, for the list of recent ones. */
export function buildRadarRecentLabels(calibration: Calibration): { title: string; subtitle: string } {
  const { filters } = calibration
  const { city, selectedDistricts, matchThreshold, minArea, minYear } = filters
  const count = selectedDistricts.length
  const area = areaOf(calibration)
  // Requirements that aren't set yield false here and are filtered out before joining, so they
  // leave no stray separators. The price must stay second, where the tests look for it.
  const parts = [
    transactionText(filters),
    priceText(filters),
    t('radar.home.scope.threshold', { value: matchThreshold }),
    typeText(filters),
    minArea > 0 && t('radar.home.scope.minArea', { value: minArea }),
    minYear > RADAR_ANY_YEAR && t('radar.home.scope.minYear', { value: minYear }),
  ]
  return {
    title: area
      ? t('radar.home.scope.recentMapTitle', { city, radius: area.radiusKm.toFixed(1) })
      : t(count > 0 ? 'radar.home.scope.recentCityDistricts' : 'radar.home.scope.recentWholeCity', { city, count }),
    subtitle: parts.filter(Boolean).join(' · '),
  }
}

function priceText(filters: RadarFilters) {
  const { maxPrice } = filters
  if (!hasRadarPriceLimit(filters)) return t('radar.home.scope.noPriceLimit')
  if (maxPrice >= 1_000_000) {
    // One decimal, dropped when it is zero: 1 500 000 gives "1.5" and 2 000 000 gives "2".
    const value = (maxPrice / 1_000_000).toFixed(1).replace('.0', '')
    return t('radar.home.scope.priceToMillion', { value })
  }
  if (maxPrice >= 1000) return t('radar.home.scope.priceToThousand', { value: Math.round(maxPrice / 1000) })
  return t('radar.home.scope.priceToPln', { value: maxPrice })
}
