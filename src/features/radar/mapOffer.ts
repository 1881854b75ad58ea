import { t } from '@/core/i18n'
import { firstFilled, isRecord } from '@/core/read'
import { type Offer, offerPhotos } from '@/domain/listing'
import { readPosition } from '@/domain/places'

/** A listing that has a place on the map. */
export type MapOffer = {
  /** As the service gives it; ids are compared as numbers. */
  id: number | string
  /** Always empty: whoever shows a price formats it from `raw`. */
  price: string
  /** Kind of property and place, in words. */
  type: string
  area: string
  rooms: string
  lat: number
  lng: number
  /** The whole address of the cover photo. */
  image: string | null
  raw: Offer
}

/** Null for a listing without a position. Texts are in the language of the moment. */
export function toMapOffer(offer: unknown): MapOffer | null {
  if (!isRecord(offer)) return null
  const position = readPosition(offer.lat, offer.lng)
  if (!position) return null
  const { id, city, district, area, rooms } = offer
  return {
    id: typeof id === 'number' ? id : String(id ?? ''),
    price: '',
    type: `${propertyLabel(offer.propertyType)} • ${firstFilled(district, city) ?? t('radar.home.locationFallback')}`,
    area: `${area || 0} m²`,
    rooms: `${rooms || '-'} ${t('radar.plural.roomsSuffix')}`,
    ...position,
    image: offerPhotos(offer)[0] ?? null,
    raw: offer,
  }
}

function propertyLabel(type: unknown): string {
  if (type === 'FLAT') return t('radar.home.propertyFlat')
  if (type === 'HOUSE') return t('radar.home.propertyHouse')
  if (type === 'PLOT') return t('radar.home.propertyPlot')
  return t('radar.home.propertyPremises')
}
