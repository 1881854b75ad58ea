import { useMemo } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { type PublicMapPresentation } from '@/domain/publicPosition'
import { type MapCamera, MapView } from '@/platform/map'
import { useTheme } from '@/ui'

const RED = '#ff3b30'

export type LocationMapProps = {
  /** What `getPublicMapPresentation` says: a pin, or a circle around a hidden address. */
  place: PublicMapPresentation
  /** Names the map for screen readers. */
  label: string
  /** Names the pin. */
  pinTitle?: string
  /** A tilted look that can't be moved, for a preview. */
  isStill?: boolean
  /** Gives it another height than 190 points. */
  style?: StyleProp<ViewStyle>
}

/** Where a listing is, as its visitors may know. */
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
      // A map opens where it is told and stays there; another place is another map.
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

/** An exact address is looked at from close by, between the buildings. */
export const buildPreviewCamera = (latitude: number, longitude: number, isExact: boolean): MapCamera => ({
  center: { latitude, longitude },
  ...(isExact
    ? { pitch: 74, heading: 46, altitude: 210, zoom: 18.6 }
    : { pitch: 36, heading: 18, altitude: 3400, zoom: 13.3 }),
})

const styles = StyleSheet.create({ map: { height: 190, borderRadius: 18, overflow: 'hidden' } })
