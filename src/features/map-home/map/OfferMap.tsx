import { memo, useCallback, useEffect, useMemo, useState } from 'react'
import { StyleSheet, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { haptic } from '@/platform/haptics'
import { type MapRegion, MapView } from '@/platform/map'
import { useTheme } from '@/ui'

import { usePickPurpose } from '../areaPicker/usePickPurpose'
import { type Camera } from '../state/camera'
import { useHomeListings, useSelectedIndex } from '../state/homeListings'
import { showsGallery, useHome, useHomeStore } from '../state/homeStore'
import { buildMapLayer, createMarkerFactory } from './offerMapLayer'
import { buildSearchArea, searchAreaOf } from './searchArea'

const WARSAW: MapRegion = { latitude: 52.2297, longitude: 21.0122, latitudeDelta: 0.0922, longitudeDelta: 0.0421 }

type OfferMapProps = {
  camera: Camera
  /** The launch animation is still playing. */
  isCovered: boolean
}

/** The map behind the whole screen, with a pin for each listing and a circle around each hidden address. */
export const OfferMap = memo(function OfferMap({ camera, isCovered }: OfferMapProps) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const { preference, rate } = useMoneyContext()
  const { visible } = useHomeListings()
  const selectedIndex = useSelectedIndex()
  const search = useHome(state => state.search)
  const scope = useHome(state => state.scope)
  const mapType = useHome(state => state.mapType)
  const store = useHomeStore()
  const isPicking = usePickPurpose() !== null
  const isHidden = useHome(showsGallery) && !isPicking
  const canMove = useGestures(isHidden)

  const drawer = useMemo(() => createMarkerFactory({ preference, rate }), [preference, rate])
  const { markers, circles } = useMemo(() => {
    const layer = buildMapLayer(visible, selectedIndex, drawer)
    const bounds = searchAreaOf(search)
    if (!bounds) return layer
    const area = buildSearchArea(bounds, search, scope)
    return { markers: [area.dot, ...layer.markers], circles: [area.circle, ...layer.circles] }
  }, [visible, selectedIndex, drawer, search, scope])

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
      style={[StyleSheet.absoluteFill, isHidden && styles.hidden]}
      initialView={WARSAW}
      isCovered={isCovered}
      accessibilityLabel={t('radar.home.browseModeRadar')}
      mapType={mapType}
      isDark={isDark}
      markers={markers}
      circles={circles}
      showsUserLocation
      canPan={canMove}
      canZoom={canMove}
      canTapToZoom={canMove}
      onMarkerPress={isPicking ? undefined : pressMarker}
      onSizeChange={store.lens.resize}
      onRegionChange={isPicking ? store.lens.follow : undefined}
      onRegionChangeComplete={isPicking ? store.lens.settle : undefined}
    />
  )
})

/** After the gallery has covered a phone's map, its gestures work again only if they are enabled after it is back. */
function useGestures(isHidden: boolean): boolean {
  const [areOn, setAreOn] = useState(!isHidden)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setAreOn(!isHidden))
    return () => cancelAnimationFrame(frame)
  }, [isHidden])
  return areOn && !isHidden
}

const styles = StyleSheet.create({
  // `visibility` also removes the map from a browser's tab order, which `opacity` doesn't.
  hidden: { opacity: 0, ...({ visibility: 'hidden' } as ViewStyle) },
})
