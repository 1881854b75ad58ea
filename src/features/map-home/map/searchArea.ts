import { type AdvancedFilters, type MapBounds } from '@/domain/search'
import { transactionLook } from '@/listing-ui'
import { type MapCircle, type MapMarker } from '@/platform/map'
import { withAlpha } from '@/ui'

import { type FavoritesScope, scopeColors } from '../scopes'

const ID = 'searchArea'

/** Returns the searched circle. Null if the search has none. */
export const searchAreaOf = ({ locationMode, mapBounds }: AdvancedFilters): MapBounds | null =>
  locationMode === 'MAP' ? mapBounds : null

export function buildSearchArea(
  { centerLat, centerLng, radiusKm }: MapBounds,
  { transactionType }: AdvancedFilters,
  scope: FavoritesScope | null,
): { circle: MapCircle; dot: MapMarker } {
  const center = { latitude: centerLat, longitude: centerLng }
  const { color: dealColor } = transactionLook(transactionType)
  const color = scope ? scopeColors[scope] : dealColor
  return {
    circle: {
      id: ID,
      center,
      radiusMeters: Math.max(200, radiusKm * 1000),
      strokeColor: color,
      strokeWidth: 2.5,
      fillColor: withAlpha(dealColor, 0.14),
      zIndex: 0,
    },
    dot: {
      id: ID,
      ...center,
      look: { kind: 'dot', size: 14, color: withAlpha(color, 0.2), borderWidth: 2.5, borderColor: color },
      zIndex: 1,
    },
  }
}
