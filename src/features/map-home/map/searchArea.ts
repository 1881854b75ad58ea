import { type MapCircle, type MapMarker } from '@/platform/map'
import { type MapBounds, offerMarkerAccent, type TransactionType } from '@/features/radar'
import { withAlpha } from '@/ui'

import { type FavoritesScope, scopeColors } from '../scopes'

const ID = 'searchArea'

/** The searched circle with a dot in its middle. */
export function buildSearchArea(
  { centerLat, centerLng, radiusKm }: MapBounds,
  transactionType: TransactionType,
  scope: FavoritesScope | null,
): { circle: MapCircle; dot: MapMarker } {
  const center = { latitude: centerLat, longitude: centerLng }
  const accent = offerMarkerAccent({ transactionType })
  const strokeColor = scope ? scopeColors[scope] : accent
  return {
    circle: {
      id: ID,
      center,
      radiusMeters: Math.max(200, radiusKm * 1000),
      strokeColor,
      strokeWidth: 2.5,
      fillColor: withAlpha(accent, 0.14),
      zIndex: 0,
    },
    dot: {
      id: ID,
      ...center,
      look: { kind: 'dot', size: 14, color: withAlpha(strokeColor, 0.2), borderWidth: 2.5, borderColor: strokeColor },
      zIndex: 1,
    },
  }
}
