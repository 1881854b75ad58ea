import { t, type TextKey } from '@/core/i18n'
import { flagEmojiFromIso2 } from '@/core/phone'
import { formatOfferPropertyTypeLabel } from '@/domain/listing'
import { REST_OF_COUNTRY_CITY } from '@/domain/places'
import { formatPolishNumber } from '@/domain/polishNumber'
import { RADAR_FEATURES, type RadarWish } from '@/domain/radarScore'

import { type RadarLiveActivitySnapshot } from './snapshot'

const wishTexts: Record<RadarWish, TextKey> = {
  requireBalcony: 'radar.summary.balcony',
  requireGarden: 'radar.summary.garden',
  requireElevator: 'radar.summary.elevator',
  requireParking: 'radar.summary.parking',
  requireFurnished: 'radar.summary.furnished',
  requireTwoLevel: 'radar.summary.twoLevel',
}

/** Lines below the summary's title, without empty ones. */
export function formatRadarLiveActivityLines(snapshot: RadarLiveActivitySnapshot): string[] {
  const { transactionType, propertyType, minMatchThreshold, maxPrice, minArea, minYear, newMatchesCount } = snapshot
  const { areaRadiusKm, districts } = snapshot
  const wishes = RADAR_FEATURES.filter(([wish]) => snapshot[wish]).map(([wish]) => t(wishTexts[wish]))
  const place = areaRadiusKm
    ? t('radar.summary.area', { radius: withComma(areaRadiusKm) })
    : districts.length > 0 && t('radar.summary.districts', { names: shortList(districts) })
  return [
    joined([
      t(transactionType === 'RENT' ? 'radar.home.transactionRentShort' : 'radar.home.transactionSellShort'),
      formatRadarLocationPlace(snapshot),
      t('radar.home.scope.threshold', { value: minMatchThreshold }),
    ]),
    joined([
      formatOfferPropertyTypeLabel(propertyType, t, { empty: t('radar.home.propertyAny') }),
      minArea !== null && t('radar.home.fmtFromArea', { value: Math.round(minArea) }),
      maxPrice !== null && priceText(maxPrice, transactionType === 'RENT'),
      newMatchesCount > 0 && t('radar.summary.newMatches', { count: newMatchesCount }),
    ]),
    place,
    minYear !== null && t('radar.summary.minYear', { year: Math.round(minYear) }),
    wishes.length > 0 && t('radar.summary.wishes', { names: wishes.join(', ') }),
  ].filter(line => line !== false)
}

const joined = (parts: readonly (string | false)[]) => parts.filter(Boolean).join(' · ')

const withComma = (number: number) => number.toFixed(1).replace('.', ',')

const shortList = (names: readonly string[]) =>
  names.slice(0, 2).join(', ') + (names.length > 2 ? ` +${names.length - 2}` : '')

function priceText(price: number, isRent: boolean) {
  const value =
    isRent || price < 100_000
      ? formatPolishNumber(price)
      : price < 1_000_000
        ? t('radar.home.fmtThousand', { value: Math.round(price / 1000) })
        : t('radar.home.fmtMillion', { value: withComma(price / 1_000_000) })
  return t('radar.home.fmtToPrice', { value, currency: 'zł' })
}

/** "Kraków 🇵🇱 Polska". Places outside the large cities are stored in `districts`. */
export function formatRadarLocationPlace({
  city,
  districts,
  localityCountry,
  localityCountryCode,
}: Pick<RadarLiveActivitySnapshot, 'city' | 'districts' | 'localityCountry' | 'localityCountryCode'>): string {
  const country = `${flagEmojiFromIso2(localityCountryCode)} ${localityCountry}`
  // A bare country code is no place.
  const place = city === REST_OF_COUNTRY_CITY ? districts.find(name => !/^[a-z]{2}$/i.test(name)) : city
  return place && place.toLowerCase() !== localityCountry.toLowerCase() ? `${place} ${country}` : country
}
