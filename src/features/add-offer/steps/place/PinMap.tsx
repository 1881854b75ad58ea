import { useEffect, useRef, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { useScreenFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { haversineKm, type Position, readPosition } from '@/domain/places'
import { useKeyboard } from '@/platform/keyboard'
import { type MapCamera, type MapHandle, type MapRegion, MapView } from '@/platform/map'
import { useTheme } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { Tip } from '../../layout/Tip'
import { Pin } from './Pin'
import { moveMap } from './placeFinder'

/** In km. Closer to its target, a flight of the map has arrived. */
const ARRIVED = 0.3
/** In degrees of latitude, slightly less than the map shows at first. Larger regions count as `isWide`. */
const TOWN = 0.04
/** The zoom at which the map shows `TOWN`. */
const TOWN_ZOOM = 12.9
/** In points. On a lower map, the tip would cover the pin. */
const LOW = 260

const WARSAW: Position = { lat: 52.2297, lng: 21.0122 }

/** The pin stands still in the middle, and the map is moved under it. */
export function PinMap() {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const map = useRef<MapHandle>(null)
  const isExact = useOfferStore(({ draft }) => draft.isExactLocation)
  const lat = useOfferStore(({ draft }) => draft.lat)
  const lng = useOfferStore(({ draft }) => draft.lng)

  // A smaller map leaves room above the keyboard.
  const fullHeight = 0.42 * useWindowDimensions().height
  const height = Math.round(fullHeight - 0.42 * useKeyboard().height)

  const [opening] = useState(() => {
    const { lat: latitude, lng: longitude } = readPosition(lat, lng) ?? WARSAW
    return { latitude, longitude, latitudeDelta: 0.05, longitudeDelta: 0.05 }
  })

  // The map follows the pin, unless moving the map has set the pin.
  const isFocused = useScreenFocus()
  const shown = useRef('')
  /** The current or last flight; null once the user has moved the map. */
  const flight = useRef<{ to: Position; isOver: boolean }>(null)
  const town = useRef(TOWN)
  useEffect(() => {
    const pin = readPosition(lat, lng)
    if (!isFocused || !pin || shown.current === viewKey(pin, isExact)) return
    const duration = shown.current ? 2500 : 1200
    shown.current = viewKey(pin, isExact)
    flight.current = { to: pin, isOver: false }
    map.current?.animateToCamera(cameraAt(pin, isExact), duration)
  }, [isFocused, lat, lng, isExact])

  const rest = ({ latitude, longitude, latitudeDelta }: MapRegion, byGesture: boolean) => {
    const pin = { lat: latitude, lng: longitude }
    const reach = latitudeDelta * (fullHeight / height)
    const { current: flown } = flight
    // The map also reports regions that the user didn't choose: at the start, after a flight and above the keyboard.
    if (!byGesture) {
      if (!flown || haversineKm(pin.lat, pin.lng, flown.to.lat, flown.to.lng) > ARRIVED) return
      flown.isOver = true
      // A flight tilts the map, which then reports a larger region. Each level of its known zoom doubles the scale.
      town.current = reach * 2 ** (cameraAt(pin, isExact).zoom - TOWN_ZOOM)
      return
    }
    // A touch that stops a flight hasn't chosen a place either, so the flight goes on.
    if (flown && !flown.isOver) return map.current?.animateToCamera(cameraAt(flown.to, isExact), 1200)
    flight.current = null
    shown.current = viewKey(pin, isExact)
    void moveMap(pin, { isWide: reach > town.current })
  }

  return (
    <View style={{ height }}>
      <MapView
        ref={map}
        initialView={opening}
        isDark={isDark}
        accessibilityLabel={t('addOffer.validation.step2.map.label')}
        canTapToZoom
        onRegionChangeComplete={rest}
        style={StyleSheet.absoluteFill}
      />
      <Pin isExact={isExact} />
      {lat === null && height > LOW && (
        <Tip
          gesture="drag"
          title={t('addOffer.step2.mapTip.title')}
          text={t('addOffer.step2.mapTip.subtitle')}
          style={styles.tip}
        />
      )}
    </View>
  )
}

const viewKey = ({ lat, lng }: Position, isExact: boolean) => `${lat.toFixed(5)}:${lng.toFixed(5)}:${isExact}`

/** Exact addresses are shown from close up, between the buildings. */
const cameraAt = ({ lat, lng }: Position, isExact: boolean): MapCamera => ({
  center: { latitude: lat, longitude: lng },
  heading: 0,
  ...(isExact ? { pitch: 75, altitude: 150, zoom: 19.5 } : { pitch: 30, altitude: 4000, zoom: 13.5 }),
})

const styles = StyleSheet.create({ tip: { position: 'absolute', left: 16, right: 16, bottom: 12 } })
