import { memo, type Ref, useEffect, useState } from 'react'
import { Image, Platform, StyleSheet, Text, View } from 'react-native'
import { type MapMarker as NativeMarker, Marker } from 'react-native-maps'

import { isSameMarker, lookId } from './looks'
import { type MapMarker, type MarkerLook, PICTURE_ROOM } from './types'

type MarkerViewProps = {
  marker: MapMarker
  /** Ref to the native marker. */
  native?: Ref<NativeMarker>
  onPress: (marker: MapMarker) => void
}

export const MarkerView = memo(
  ({ marker, ...props }: MarkerViewProps) =>
    isDrawn(marker.look) ? (
      <DrawnMarker marker={marker} look={marker.look} {...props} />
    ) : (
      <Marker {...toProps({ marker, ...props })} tracksViewChanges={false}>
        {isApple && marker.look.kind === 'picture' && <PictureInRoom look={marker.look} />}
      </Marker>
    ),
  (before, after) =>
    isSameMarker(before.marker, after.marker) && before.native === after.native && before.onPress === after.onPress,
)

const isApple = Platform.OS === 'ios'

const toProps = ({ marker, native, onPress }: MarkerViewProps) => ({
  ref: native,
  identifier: marker.id,
  coordinate: { latitude: marker.latitude, longitude: marker.longitude },
  title: marker.title,
  accessibilityLabel: marker.title,
  // On Apple Maps, a pin with a new `zIndex` is removed and added again, and blinks. The pressed one is on top anyway.
  zIndex: isApple ? undefined : marker.zIndex,
  onPress: () => onPress(marker),
  ...placement(marker.look),
})

type DrawnLook = Extract<MarkerLook, { kind: 'bubble' | 'dot' }>

const isDrawn = (look: MarkerLook): look is DrawnLook => look.kind === 'bubble' || look.kind === 'dot'

/** The map shows a snapshot of the view. It has to track changes only until a new look has been drawn. */
function DrawnMarker({ look, ...props }: MarkerViewProps & { look: DrawnLook }) {
  const id = lookId(look)
  const [pictured, setPictured] = useState<string>()
  useEffect(() => onceDrawn(() => setPictured(id)), [id])
  return (
    <Marker {...toProps(props)} tracksViewChanges={pictured !== id}>
      <DrawnLook look={look} />
    </Marker>
  )
}

const waiting = new Set<() => void>()
let timer: ReturnType<typeof setTimeout>

/** All markers share one timer: with one each, the whole map would re-render once for every marker. */
function onceDrawn(callback: () => void) {
  waiting.add(callback)
  clearTimeout(timer)
  timer = setTimeout(() => {
    waiting.forEach(call => call())
    waiting.clear()
  }, 300)
  return () => void waiting.delete(callback)
}

/** Google Maps places pictures by `anchor`, Apple Maps by the distance of their centre from the point. */
function placement(look: MarkerLook) {
  if (look.kind === 'pin') return { pinColor: look.color }
  const middle = { anchor: { x: 0.5, y: 0.5 } }
  if (look.kind !== 'picture') return middle
  const image = isApple ? undefined : look.source
  if (look.anchor === 'center') return { ...middle, image }
  return { image, anchor: { x: 0.5, y: 1 }, centerOffset: { x: 0, y: -PICTURE_ROOM.height / 2 } }
}

/**
 * `react-native-maps` never shows an `image` on Apple Maps, so there the picture is a view. A marker grows with its
 * content and never shrinks again: with room for the largest picture from the start, smaller ones stay on their point.
 * `collapsable` keeps React Native from removing that room, because it draws nothing.
 */
const PictureInRoom = ({ look: { source, anchor } }: { look: Extract<MarkerLook, { kind: 'picture' }> }) => (
  <View collapsable={false} style={[PICTURE_ROOM, styles.picture, anchor === 'center' && styles.centred]}>
    <Image source={source} />
  </View>
)

function DrawnLook({ look }: { look: DrawnLook }) {
  if (look.kind === 'dot') {
    const { size, color, borderWidth, borderColor } = look
    return (
      <View
        style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: color, borderWidth, borderColor }}
      />
    )
  }
  return (
    // Android takes the marker's size from this view. React Native would remove it, because it draws nothing.
    <View collapsable={false} style={styles.space}>
      <View
        style={[
          styles.bubble,
          { backgroundColor: look.color },
          look.selected && [styles.selected, { shadowColor: look.color }],
        ]}
      >
        <Text style={styles.text}>{look.text}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center', justifyContent: 'flex-end' },
  centred: { justifyContent: 'center' },
  // Room for the shadow: what lies outside the view is cut off.
  space: { padding: 12 },
  bubble: {
    minWidth: 30,
    alignItems: 'center',
    paddingHorizontal: 9,
    paddingVertical: 5,
    borderRadius: 15,
    borderWidth: 2,
    borderColor: '#FFFFFF',
    shadowColor: '#000000',
    shadowOpacity: 0.3,
    shadowRadius: 5,
    shadowOffset: { width: 0, height: 2 },
  },
  selected: { transform: [{ scale: 1.15 }], shadowOpacity: 0.8, shadowRadius: 12 },
  text: { color: '#FFFFFF', fontSize: 13, fontWeight: '800' },
})
