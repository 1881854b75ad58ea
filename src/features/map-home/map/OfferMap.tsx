import { useCallback, useMemo } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { haptic } from '@/platform/haptics'
import { type MapRegion, MapView } from '@/platform/map'
import { useTheme } from '@/ui'

import { type Camera } from '../state/camera'
import { useHomeListings, useSelectedIndex } from '../state/homeListings'
import { useHome, useHomeStore } from '../state/homeStore'
import { buildMapLayer, makeDrawer } from './offerMapLayer'
import { buildSearchArea, searchAreaOf } from './searchArea'

const WARSAW: MapRegion = { latitude: 52.2297, longitude: 21.0122, latitudeDelta: 0.0922, longitudeDelta: 0.0421 }

type OfferMapProps = {
  camera: Camera
  /** The launch animation still plays. */
  isCovered: boolean
}

/** The whole screen's map: a pin for each listing, and a circle around each hidden address. */
export function OfferMap({ camera, isCovered }: OfferMapProps) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const { preference, rate } = useMoneyContext()
  const { visible } = useHomeListings()
  const selectedIndex = useSelectedIndex()
  const search = useHome(state => state.search)
  const store = useHomeStore()

  const drawer = useMemo(() => makeDrawer({ preference, rate }), [preference, rate])
  const { markers, circles } = useMemo(() => {
    const layer = buildMapLayer(visible, selectedIndex, drawer)
    const bounds = searchAreaOf(search)
    if (!bounds) return layer
    const area = buildSearchArea(bounds, search)
    return { markers: [area.dot, ...layer.markers], circles: [area.circle, ...layer.circles] }
  }, [visible, selectedIndex, drawer, search])

  const pressMarker = useCallback(
    (markerId: string) => {
      const listing = visible.find(({ id }) => String(id) === markerId)
      if (!listing) return
      haptic('selection')
      store.select(listing.id)
      camera.showListing(listing)
    },
    [visible, store, camera],
  )

  return (
    <MapView
      ref={camera.mapRef}
      style={StyleSheet.absoluteFill}
      initialView={WARSAW}
      isCovered={isCovered}
      accessibilityLabel={t('radar.home.browseModeRadar')}
      isDark={isDark}
      markers={markers}
      circles={circles}
      showsUserLocation
      onMarkerPress={pressMarker}
    />
  )
}
