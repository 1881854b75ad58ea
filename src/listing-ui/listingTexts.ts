import { type TextKey, type Translate } from '@/core/i18n'
import { type Listing, type OfferPropertyType } from '@/domain/listing'
import { readDistrict } from '@/domain/places'

export const propertyTypeTitles: Record<OfferPropertyType, TextKey> = {
  FLAT: 'radar.home.propertyFlat',
  HOUSE: 'radar.home.propertyHouse',
  PLOT: 'radar.home.propertyPlot',
  PREMISES: 'radar.home.propertyPremises',
}

/** Kind of property and place, such as "Mieszkanie • Wola". */
export const listingHeadline = ({ propertyType, district, city }: Listing, t: Translate): string =>
  `${t(propertyTypeTitles[propertyType ?? 'PREMISES'])} • ${readDistrict(district) || city || t('radar.home.locationFallback')}`

/** Returns area and rooms as texts, each only if known. */
export const listingSizes = ({ area, rooms }: Listing, t: Translate): { area?: string; rooms?: string } => ({
  area: area > 0 ? `${area} m²` : undefined,
  rooms: rooms > 0 ? `${rooms} ${t('radar.plural.roomsSuffix')}` : undefined,
})
