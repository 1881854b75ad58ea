import { useMemo } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { type PublicMapPresentation } from '@/domain/publicPosition'
import { type MapCamera, MapView } from '@/platform/map'
import { useTheme } from '@/ui'

const RED = '#ff3b30'

export type LocationMapProps = {
  /** From `getPublicMapPresentation`: a pin, or a circle around a hidden address. */
  place: PublicMapPresentation
  /** Names the map for screen readers. */
  label: string
  /** Title of the pin. */
  pinTitle?: string
  /** A tilted map that can't be moved, for previews. */
  isStill?: boolean
  /** For a height other than 190 points. */
  style?: StyleProp<ViewStyle>
}

/** A map with the public location of a listing. */
export function LocationMap({ place, label, pinTitle, isStill = false, style }: LocationMapProps) {
  const { isDark } = useTheme()
  const { latitude, longitude, mode, circleRadiusM } = place
  const isPin = mode === 'pin'
  const markers = useMemo(
    () =>
      isPin
        ? [{ id: 'listing', latitude, longitude, title: pinTitle, look: { kind: 'pin', color: RED } as const }]
        : undefined,
    [isPin, latitude, longitude, pinTitle],
  )
  const circles = useMemo(
    () =>
      isPin
        ? undefined
        : [
            {
              id: 'listing',
              center: { latitude, longitude },
              radiusMeters: circleRadiusM,
              strokeColor: RED,
              strokeWidth: 2,
              fillColor: 'rgba(255,59,48,0.14)',
            },
          ],
    [isPin, latitude, longitude, circleRadiusM],
  )
  return (
    <MapView
      // `initialView` only applies on mount, so another place needs a new map.
      key={`${latitude},${longitude},${mode}`}
      initialView={isStill ? buildPreviewCamera(latitude, longitude, isPin) : place}
      accessibilityLabel={label}
      isDark={isDark}
      markers={markers}
      circles={circles}
      canTapToZoom
      isStill={isStill}
      style={[styles.map, style]}
    />
  )
}

/** Exact addresses are shown from close up, between the buildings. */
export const buildPreviewCamera = (latitude: number, longitude: number, isExact: boolean): MapCamera => ({
  center: { latitude, longitude },
  ...(isExact
    ? { pitch: 74, heading: 46, altitude: 210, zoom: 18.6 }
    : { pitch: 36, heading: 18, altitude: 3400, zoom: 13.3 }),
})

const styles = StyleSheet.create({ map: { height: 190, borderRadius: 18, overflow: 'hidden' } })
