import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useScreenFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type Position, readPosition } from '@/domain/places'
import { type MapCamera, type MapHandle, MapView } from '@/platform/map'
import { useTheme } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { Tip } from '../../frame/Tip'
import { Pin } from './Pin'
import { movePin } from './placeFinder'

const WARSAW: Position = { lat: 52.2297, lng: 21.0122 }

/** The pin stands still in the middle, and the map is moved under it. */
export function PinMap({ height }: { height: number }) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const map = useRef<MapHandle>(null)
  const isExact = useOfferStore(({ draft }) => draft.isExactLocation)
  const lat = useOfferStore(({ draft }) => draft.lat)
  const lng = useOfferStore(({ draft }) => draft.lng)
  const [isUnderstood, setIsUnderstood] = useState(false)
  const [opening] = useState(() => {
    const { lat: latitude, lng: longitude } = readPosition(lat, lng) ?? WARSAW
    return { latitude, longitude, latitudeDelta: 0.05, longitudeDelta: 0.05 }
  })

  // The map follows the pin, unless the pin has followed the map.
  const isFocused = useScreenFocus()
  const shown = useRef('')
  useEffect(() => {
    const pin = readPosition(lat, lng)
    if (!isFocused || !pin || shown.current === viewKey(pin, isExact)) return
    map.current?.animateToCamera(cameraAt(pin, isExact), shown.current ? 2500 : 1200)
    shown.current = viewKey(pin, isExact)
  }, [isFocused, lat, lng, isExact])

  return (
    <View style={{ height }}>
      <MapView
        ref={map}
        initialView={opening}
        isDark={isDark}
        accessibilityLabel={t('addOffer.validation.step2.map.label')}
        canTapToZoom
        // It also comes to rest when it opens, when it has flown and when the keyboard comes: nobody chose those places.
        onRegionChangeComplete={({ latitude, longitude }, byGesture) => {
          if (!byGesture) return
          setIsUnderstood(true)
          const pin = { lat: latitude, lng: longitude }
          shown.current = viewKey(pin, isExact)
          void movePin(pin)
        }}
        style={StyleSheet.absoluteFill}
      />
      <Pin isExact={isExact} />
      {!isUnderstood && (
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

/** An exact address is looked at from close by, between the buildings. */
const cameraAt = ({ lat, lng }: Position, isExact: boolean): MapCamera => ({
  center: { latitude: lat, longitude: lng },
  heading: 0,
  ...(isExact ? { pitch: 75, altitude: 150, zoom: 19.5 } : { pitch: 30, altitude: 4000, zoom: 13.5 }),
})

const styles = StyleSheet.create({ tip: { position: 'absolute', left: 16, right: 16, bottom: 12 } })
