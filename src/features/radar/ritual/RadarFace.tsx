/*
 * Draws the face of the searching radar in three layers: a still grid, a sweep that turns above
 * it, and blips on top. The sweep is drawn once, pointing up, and its wrapper is rotated, so the
 * SVG needn't be drawn again for each frame. Sweep and blips share no state: they agree through
 * the constants of the timeline, and both start when they mount.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'
import Svg, { Circle, Defs, Line, Path, RadialGradient, Stop } from 'react-native-svg'

import { polar, sweepPath } from './ritualLayout'
import { BLIPS, REVEAL_START, SWEEP_DEGREES } from './ritualTimeline'

const BRASS = '#CBA135'

/**
 * The parent has to be a square of this `size`: the sweep's wrapper fills the parent and turns
 * about its middle, which must be the centre of the grid.
 */
type FaceProps = { size: number; color: string }

/** Grid, sweep and blips, shown while the radar searches. */
export const RadarFace = ({ size, color }: FaceProps) => (
  <>
    <Grid size={size} color={color} />
    <Animated.View style={[StyleSheet.absoluteFill, turn]}>
      <Sweep size={size} color={color} />
    </Animated.View>
    {BLIPS.map(blip => (
      <Blip key={blip.angle} {...blip} size={size} color={color} />
    ))}
  </>
)

/**
 * Linear, so the angle grows evenly with time: halfway to the reveal the sweep has made half of
 * its turn. The fill mode holds the last angle afterwards.
 */
const turn: CSSAnimationProperties<ViewStyle> = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: `${SWEEP_DEGREES}deg` }] } },
  animationDuration: REVEAL_START,
  animationTimingFunction: 'linear',
  animationFillMode: 'both',
}

function Grid({ size, color }: FaceProps) {
  // With a size of 300 the centre is at 150 and the rings have radii of 136, 135, 90 and 45. The
  // two outer ones keep a fixed distance from the rim, the inner ones scale with the face.
  const c = size / 2
  const ring = { cx: c, cy: c, fill: 'none' }
  const cross = { stroke: color, strokeOpacity: 0.5, strokeWidth: 1.2 }
  return (
    <Svg width={size} height={size} style={StyleSheet.absoluteFill}>
      <Defs>
        <RadialGradient id="ritual-face">
          <Stop offset="0" stopColor={color} stopOpacity={0.28} />
          <Stop offset="0.45" stopColor="#04140b" stopOpacity={0.55} />
          <Stop offset="1" stopColor="#000000" stopOpacity={0.92} />
        </RadialGradient>
      </Defs>
      <Circle cx={c} cy={c} r={c} fill="url(#ritual-face)" />
      <Circle {...ring} r={c - 14} stroke={BRASS} strokeOpacity={0.45} strokeWidth={1.2} />
      <Circle {...ring} r={c - 15} stroke={color} strokeOpacity={0.65} strokeWidth={1.8} strokeDasharray="3 7" />
      <Circle {...ring} r={0.6 * c} stroke={color} strokeOpacity={0.45} strokeWidth={1.2} />
      <Circle {...ring} r={0.3 * c} stroke={color} strokeOpacity={0.35} strokeWidth={1} />
      <Line x1={c} y1={12} x2={c} y2={size - 12} {...cross} />
      <Line x1={12} y1={c} x2={size - 12} y2={c} {...cross} />
    </Svg>
  )
}

function Sweep({ size, color }: FaceProps) {
  const c = size / 2
  // The leading edge runs from the centre straight up and ends 10 below the top, just within the
  // sweep's radius of `c - 8`.
  const edge = { x1: c, y1: c, x2: c, y2: 10, strokeLinecap: 'round' } as const
  return (
    <Svg width={size} height={size}>
      <Defs>
        <RadialGradient id="ritual-sweep">
          <Stop offset="0" stopColor="#ffffff" stopOpacity={0.45} />
          <Stop offset="0.22" stopColor={color} stopOpacity={0.55} />
          <Stop offset="1" stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Path d={sweepPath(c, c, c - 8)} fill="url(#ritual-sweep)" />
      <Line {...edge} stroke="#ffffff" strokeOpacity={0.85} strokeWidth={1.2} />
      <Line {...edge} stroke={color} strokeOpacity={0.95} strokeWidth={2.5} />
    </Svg>
  )
}

/** Dot that flares up when the sweep passes, and stays lit. */
function Blip({ size, color, angle, distance, litAt }: FaceProps & (typeof BLIPS)[number]) {
  // `distance` is a share of the radius: 0.5 on a face of 300 puts the blip 75 from the centre.
  // The 7 subtracted below is half of the blip's 14-wide box, so both must change together. The
  // angle is also the React key, so no two blips may share one.
  const { x, y } = polar(size / 2, size / 2, (size / 2) * distance, angle)
  return (
    <Animated.View style={[styles.blip, { left: x - 7, top: y - 7 }, flare, { animationDelay: litAt }]}>
      <View style={[styles.halo, { backgroundColor: color, boxShadow: `0px 0px 8px ${color}` }]} />
      <View style={styles.dot} />
    </Animated.View>
  )
}

/**
 * A blip appears within the first 36 ms at 2.5 times its size, then shrinks to its own. The fill
 * mode matters at both ends: it hides the blip during its delay and keeps it lit afterwards.
 */
const flare: CSSAnimationProperties<ViewStyle> = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 2.5 }] },
    '20%': { opacity: 1, transform: [{ scale: 2.5 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 180,
  animationTimingFunction: 'ease-out',
  animationFillMode: 'both',
}

const styles = StyleSheet.create({
  blip: { position: 'absolute', width: 14, height: 14, alignItems: 'center', justifyContent: 'center' },
  halo: { ...StyleSheet.absoluteFill, borderRadius: 7 },
  dot: { width: 3, height: 3, borderRadius: 1.5, backgroundColor: '#ffffff' },
})
