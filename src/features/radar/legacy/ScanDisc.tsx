import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties, Easing, interpolate } from 'react-native-reanimated'

import { animateTrack, LoopingView, withAlpha } from '@/ui'

const SIZE = 400

const circle = (size: number): ViewStyle => ({
  position: 'absolute',
  width: size,
  height: size,
  borderRadius: size / 2,
})

const rings = [
  { size: 380, borderWidth: 3, alpha: 0.1 },
  { size: 260, borderWidth: 4, alpha: 0.25 },
  { size: 120, borderWidth: 5, alpha: 0.5 },
]

const blips = [
  { left: 0.65, top: 0.3, litAt: 300 },
  { left: 0.35, top: 0.7, litAt: 630 },
  { left: 0.2, top: 0.45, litAt: 850 },
  { left: 0.4, top: 0.25, litAt: 1040 },
]

/** Radar disc that faces the viewer at first, then tips over and moves away. */
export const ScanDisc = ({ color }: { color: string }) => (
  <Animated.View style={[styles.disc, tip]}>
    <View style={[styles.line, { width: 2, height: SIZE, backgroundColor: withAlpha(color, 0.15) }]} />
    <View style={[styles.line, { width: SIZE, height: 2, backgroundColor: withAlpha(color, 0.15) }]} />
    {rings.map(({ size, borderWidth, alpha }) => (
      <View key={size} style={[circle(size), { borderWidth, borderColor: withAlpha(color, alpha) }]} />
    ))}
    <LoopingView motion={pulse} style={[circle(80), { backgroundColor: color }]} />
    <View style={[circle(20), styles.core]} />
    <LoopingView motion={turn} style={styles.sweeper}>
      <View style={[styles.trail, { backgroundColor: withAlpha(color, 0.15) }]} />
      <View style={styles.beam} />
    </LoopingView>
    {blips.map(({ left, top, litAt }) => (
      <Animated.View
        key={litAt}
        style={[circle(14), { left: left * SIZE, top: top * SIZE, backgroundColor: color }, light(litAt)]}
      />
    ))}
  </Animated.View>
)

const tip = animateTrack(
  { start: 400, from: 0, moves: [{ to: 1, ms: 3500, ease: Easing.inOut(Easing.quad) }] },
  progress => ({
    transform: [
      { perspective: 1200 },
      { rotateX: `${75 * progress}deg` },
      { scale: interpolate(progress, [0, 1], [3.5, 0.3]) },
    ],
  }),
)

const turn: CSSAnimationProperties<ViewStyle> = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
  animationDuration: 3500,
  animationTimingFunction: 'ease-in-out',
  animationIterationCount: 'infinite',
}

const small = { opacity: 0.6, transform: [{ scale: 1 }] }

const pulse: CSSAnimationProperties<ViewStyle> = {
  animationName: { from: small, '27%': small, '33%': { opacity: 0, transform: [{ scale: 1.5 }] }, to: small },
  animationDuration: 2250,
  animationIterationCount: 'infinite',
}

const light = (animationDelay: number): CSSAnimationProperties<ViewStyle> => ({
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDelay,
  animationDuration: 100,
  animationFillMode: 'both',
})

const styles = StyleSheet.create({
  disc: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  line: { position: 'absolute' },
  core: { backgroundColor: '#ffffff', boxShadow: '0px 0px 16px #ffffff' },
  sweeper: { position: 'absolute', width: 380, height: 380 },
  trail: { position: 'absolute', left: 0, top: 0, width: 190, height: 190, borderTopLeftRadius: 190 },
  beam: { position: 'absolute', left: 188, top: 0, width: 4, height: 190, backgroundColor: '#ffffff' },
})
