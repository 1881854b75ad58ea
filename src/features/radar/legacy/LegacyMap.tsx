import { type Ref, useMemo } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type MapListing, type TransactionType } from '@/domain/listing'
import { plnPriceOf } from '@/domain/money'
import { type MapCamera, type MapHandle, type MapMarker, type MapType, MapView } from '@/platform/map'
import { colorOf, useTheme } from '@/ui'

import { dealColor } from '../controls/dealColor'
import { formatPriceMarker } from './legacyFilters'

const START = { latitude: 52.2297, longitude: 21.0122, latitudeDelta: 0.1, longitudeDelta: 0.1 }
/** Space covered by the top bar and the cards. */
const PADDING = { top: 40, right: 0, bottom: 180, left: 0 }

export const lookAt = ({ spot }: MapListing): MapCamera => ({
  center: { latitude: spot.lat, longitude: spot.lng },
  pitch: 45,
  heading: 0,
  altitude: 3000,
  zoom: 14,
})

type LegacyMapProps = {
  ref: Ref<MapHandle>
  listings: readonly MapListing[]
  selectedId?: number
  mapType: MapType
  /** Sets the colour of clusters. */
  wanted: TransactionType
  onPress: (id: number) => void
}

/** The whole market, each listing with its price. */
export function LegacyMap({ ref, listings, selectedId, mapType, wanted, onPress }: LegacyMapProps) {
  const { t } = useI18n()
  const theme = useTheme()
  const { rate } = useMoneyContext()
  const markers = useMemo(
    () =>
      listings.map(({ id, spot, price, transactionType }): MapMarker => {
        const text = formatPriceMarker(plnPriceOf(price, rate))
        const selected = id === selectedId
        return {
          id: String(id),
          latitude: spot.lat,
          longitude: spot.lng,
          zIndex: selected ? 10 : 1,
          look: { kind: 'bubble', text, color: colorOf(theme, dealColor(transactionType)), selected },
        }
      }),
    [listings, selectedId, rate, theme],
  )
  const clustering = useMemo(() => ({ radius: 45, color: colorOf(theme, dealColor(wanted)) }), [wanted, theme])
  return (
    <MapView
      ref={ref}
      initialView={START}
      accessibilityLabel={t('tabs.radar')}
      mapType={mapType}
      isDark={theme.isDark}
      markers={markers}
      clustering={clustering}
      padding={PADDING}
      showsUserLocation
      canTapToZoom
      canTilt
      onMarkerPress={id => onPress(Number(id))}
      style={StyleSheet.absoluteFill}
    />
  )
}
