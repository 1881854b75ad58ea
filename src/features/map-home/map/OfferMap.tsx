import { type Ref, useMemo } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type MapHandle, type MapRegion, MapView } from '@/platform/map'
import { type MapBounds, type MapOffer, type TransactionType } from '@/features/radar'
import { useTheme } from '@/ui'

import { type FavoritesScope } from '../scopes'
import { buildOfferMapLayer, makeOfferDrawer } from './offerMapLayer'
import { buildSearchArea } from './searchArea'

const WARSAW: MapRegion = { latitude: 52.2297, longitude: 21.0122, latitudeDelta: 0.0922, longitudeDelta: 0.0421 }

type OfferMapProps = {
  ref: Ref<MapHandle>
  offers: readonly MapOffer[]
  selectedIndex: number
  /** The circle of the search, if it has one. */
  searchAreaBounds: MapBounds | null
  searchedType: TransactionType
  scope: FavoritesScope | null
  /** The launch animation still plays. */
  isCovered: boolean
  onMarkerPress: (markerId: string) => void
}

/** The whole screen's map: a pin for each listing, and a circle around each hidden address. */
export function OfferMap(props: OfferMapProps) {
  const { ref, offers, selectedIndex, searchAreaBounds, searchedType, scope, isCovered, onMarkerPress } = props
  const { t } = useI18n()
  const { isDark } = useTheme()
  const { preference, rate } = useMoneyContext()

  const drawer = useMemo(() => makeOfferDrawer({ preference, rate }), [preference, rate])
  const { markers, circles } = useMemo(() => {
    const layer = buildOfferMapLayer(offers, selectedIndex, drawer)
    if (!searchAreaBounds) return layer
    const area = buildSearchArea(searchAreaBounds, searchedType, scope)
    return { markers: [area.dot, ...layer.markers], circles: [area.circle, ...layer.circles] }
  }, [offers, selectedIndex, drawer, searchAreaBounds, searchedType, scope])

  return (
    <MapView
      ref={ref}
      style={StyleSheet.absoluteFill}
      initialView={WARSAW}
      isCovered={isCovered}
      accessibilityLabel={t('radar.home.browseModeRadar')}
      isDark={isDark}
      markers={markers}
      circles={circles}
      showsUserLocation
      onMarkerPress={onMarkerPress}
    />
  )
}
