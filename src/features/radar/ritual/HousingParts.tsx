/*
 * Draws two small fittings of the radar's housing, a screw and an indicator lamp, out of plain
 * views and a gradient. Their details are fractions of `size`, so each keeps its proportions when
 * the housing is scaled. The screw is static and is placed by its caller; the lamp takes its
 * blinking from the caller as well.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { LoopingView, Text } from '@/ui'

/** Cross-head screw, rotated by `turn` degrees. */
export function TitaniumScrew({ size, turn, style }: { size: number; turn: number; style: ViewStyle }) {
  // One arm of the cross, drawn twice at right angles. It has no offsets, so the screw's centring
  // places it. A screw of size 10 would get a slot 1.2 high; the minimum makes that 1.5.
  const slot = {
    position: 'absolute',
    width: 0.55 * size,
    height: Math.max(1.5, 0.12 * size),
    borderRadius: size,
    backgroundColor: '#08080a',
  } as const
  // Covers the point where the slots cross, so it must be drawn after them.
  const pit = { ...slot, width: 0.2 * size, height: 0.2 * size, backgroundColor: '#000000' }
  return (
    <LinearGradient
      colors={['#5b5b66', '#2b2b33', '#17171c']}
      style={[styles.screw, { width: size, height: size, borderRadius: size / 2 }, style]}
    >
      <View style={[slot, { transform: [{ rotate: `${turn}deg` }] }]} />
      <View style={[slot, { transform: [{ rotate: `${turn + 90}deg` }] }]} />
      <View style={pit} />
      <View style={[styles.glint, { left: 0.25 * size, width: 0.3 * size, height: 0.1 * size }]} />
    </LinearGradient>
  )
}

type HardwareLedProps = {
  color: string
  caption: string
  size: number
  captionSize: number
  blink: CSSAnimationProperties<ViewStyle>
}

/** An indicator lamp with its caption. */
export function HardwareLED({ color, caption, size, captionSize, blink }: HardwareLedProps) {
  // Half the diameter as corner radius makes a circle, for the socket and for the lamp in it.
  const round = (diameter: number) => ({ width: diameter, height: diameter, borderRadius: diameter / 2 })
  // The gap to the caption grows with the lamp: 5 at size 11, 10 at size 22. The reflection lies
  // inside the looping view, so it blinks together with the lamp.
  return (
    <View style={[styles.lamp, { gap: Math.round((5 * size) / 11) }]}>
      <View style={[styles.socket, round(size)]}>
        <LoopingView
          motion={blink}
          style={[round(0.7 * size), { backgroundColor: color, boxShadow: `0px 0px 6px ${color}` }]}
        >
          <View
            style={[styles.reflection, { top: 0.1 * size, left: 0.2 * size, width: 0.25 * size, height: 0.15 * size }]}
          />
        </LoopingView>
      </View>
      <Text maxFontSizeMultiplier={1} style={[styles.caption, { fontSize: captionSize, lineHeight: captionSize + 3 }]}>
        {caption}
      </Text>
    </View>
  )
}

/**
 * The borders suggest light from above: the screw has a bright top edge and a dark bottom one and
 * stands out, while the socket has them the other way round and looks sunken.
 */
const styles = StyleSheet.create({
  screw: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderTopColor: 'rgba(255,255,255,0.3)',
    borderBottomColor: 'rgba(0,0,0,0.7)',
    borderLeftColor: 'rgba(255,255,255,0.08)',
    borderRightColor: 'rgba(255,255,255,0.08)',
    boxShadow: '0px 1px 3px rgba(0,0,0,0.65)',
  },
  glint: {
    position: 'absolute',
    top: 3,
    borderRadius: 2,
    backgroundColor: 'rgba(255,255,255,0.25)',
    transform: [{ rotate: '-20deg' }],
  },
  lamp: { alignItems: 'center' },
  socket: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#050507',
    borderWidth: 1,
    borderTopColor: '#000000',
    borderBottomColor: 'rgba(255,255,255,0.18)',
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  reflection: { position: 'absolute', borderRadius: 2, backgroundColor: 'rgba(255,255,255,0.6)' },
  caption: { color: 'rgba(255,255,255,0.55)', fontWeight: '800', letterSpacing: 1.1 },
})
