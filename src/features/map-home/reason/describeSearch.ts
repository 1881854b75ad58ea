import { type TextKey, type Translate } from '@/core/i18n'
import { formatCurrencySuffix } from '@/domain/money'
import { type AdvancedFilters, type PropertyTypeFilter } from '@/domain/search'

import { searchAreaOf } from '../map/searchArea'

const kinds: Partial<Record<PropertyTypeFilter, TextKey>> = {
  FLAT: 'radar.home.propertyFlat',
  HOUSE: 'radar.home.propertyHouse',
  PLOT: 'radar.home.propertyPlot',
  COMMERCIAL: 'radar.home.propertyPremises',
}

/** A search in a few words, such as "Wynajem · Lokal · Warszawa · od 40 m²". */
export function describeSearch(search: AdvancedFilters, t: Translate): string {
  const { transactionType, propertyType, minArea, minRooms } = search
  const kind = kinds[propertyType]
  return [
    t(transactionType === 'RENT' ? 'radar.home.transactionRentShort' : 'radar.home.transactionSellShort'),
    kind && t(kind),
    describePlace(search, t),
    describePrice(search, t),
    minArea !== null && t('radar.home.fmtFromArea', { value: minArea }),
    minRooms !== null && t('radar.home.fmtFromRooms', { count: minRooms }),
  ]
    .filter(Boolean)
    .join(' · ')
}

function describePlace(search: AdvancedFilters, t: Translate): string {
  const place = search.city.trim()
  const area = searchAreaOf(search)
  if (area) {
    const values = { place: place || t('radar.home.selectedArea'), radius: area.radiusKm.toFixed(1) }
    return t('radar.home.fmtMapSearchArea', values)
  }
  const [district, ...others] = search.districts
  if (!place || district === undefined) return place
  return `${place} · ${district}${others.length > 0 ? ` +${others.length}` : ''}`
}

function describePrice({ minPrice, maxPrice, priceCurrency }: AdvancedFilters, t: Translate): string {
  const currency = formatCurrencySuffix(priceCurrency)
  return [
    minPrice !== null && t('radar.home.fmtFromPrice', { value: shorten(minPrice, t), currency }),
    maxPrice !== null && t('radar.home.fmtToPrice', { value: shorten(maxPrice, t), currency }),
  ]
    .filter(Boolean)
    .join(' ')
}

function shorten(amount: number, t: Translate): string {
  const millions = amount / 1_000_000
  if (millions >= 1) return t('radar.home.fmtMillion', { value: millions.toFixed(millions >= 10 ? 0 : 1) })
  return amount >= 1000 ? t('radar.home.fmtThousand', { value: Math.round(amount / 1000) }) : String(amount)
}
