import { formatDate } from '@/core/dates'
import { type AppLocale, getAppLocale, plural, t } from '@/core/i18n'
import { type OpenHouseTickerItem } from '@/domain/events'
import { haversineKm, type Position } from '@/domain/places'
import { formatNumber } from '@/domain/polishNumber'

export const formatPlace = ({ city, district }: { city: string; district: string }): string =>
  [city, district].filter(Boolean).join(' · ')

export const formatOpenHouseLiveLocation = (item: OpenHouseTickerItem): string => formatPlace(item)

/** Returns day and time of an event. A dash for null and 0. */
export const formatOpenHouseLiveDateShort = (time: number | null): string =>
  formatDate(time || null, 'shortDayAndTime') ?? '—'

/** An invitation in one line. */
export function formatOpenHouseLiveDetail({ city, title, startsAt, spotsLeft }: OpenHouseTickerItem): string {
  if (!startsAt) return [city, title].filter(Boolean).join(' · ')
  const date = formatOpenHouseLiveDateShort(startsAt)
  return t('openHouse.ticker.openHouseInvite', { city, title, date, spots: spotsLeft })
}

/** Returns the distance with its unit. Null if a position is unknown. */
export function formatLiveDistanceKm(
  from: Position | null,
  to: Position | null,
  language: AppLocale = getAppLocale(),
): string | null {
  if (!from || !to) return null
  const exact = haversineKm(from.lat, from.lng, to.lat, to.lng)
  const km = exact < 10 ? Math.max(0.1, Math.round(exact * 10) / 10) : exact
  if (km >= 10) return t('common.distance', { km: formatNumber(km, language) })
  return t('common.distance', { km: language === 'en' ? km : String(km).replace('.', ',') })
}

export const formatSpotsLeft = (n: number): string => t(plural(n, spotTexts), { n })

const spotTexts = {
  one: 'openHouse.hub.spotsLeftOne',
  few: 'openHouse.hub.spotsLeftFew',
  many: 'openHouse.hub.spotsLeftMany',
} as const

export const formatBidCount = (n: number): string => t(plural(n, bidTexts), { n })

const bidTexts = {
  one: 'openHouse.live.auctionBidsOne',
  few: 'openHouse.live.auctionBidsFew',
  many: 'openHouse.live.auctionBidsMany',
} as const
