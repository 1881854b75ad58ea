/*
 * Draws a round radar that turns into a city map with a match count in the middle. All sizes come
 * from the layout, and all motion comes from the one `reveal` track, whose phase runs from 0 to 1.
 * As it runs, the radar face fades out, a crack flashes, the map settles into place and the count
 * fades in last. The layers are stacked in one clipped circle, above a backing that is static. The
 * animated styles are made once for the module and don't depend on props.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'
import Svg, { Circle, Defs, LinearGradient, Path, Polygon, RadialGradient, Stop } from 'react-native-svg'

import { plural, useI18n } from '@/core/i18n'
import { animateTrack, Text, withAlpha } from '@/ui'

import { CityMap } from './CityMap'
import { RadarFace } from './RadarFace'
import { type RitualLayout } from './ritualLayout'
import { reveal } from './ritualTimeline'

type RadarGlassProps = { layout: RitualLayout; color: string; matchCount: number }

/** The radar under its glass, sunk into a brass-rimmed trench. Behind it lies the map that it uncovers. */
export function RadarGlass({ layout, color, matchCount }: RadarGlassProps) {
  const { radarSize, trenchSize, trenchPad, trenchTop, trenchLeft } = layout
  const side = withAlpha(color, 0.27)
  // Half of `trenchPad` on each side centers the glass, because `trenchSize` is `radarSize +
  // trenchPad`. With a radar of 274 and a pad of 30, the trench is 304 and the glass starts at 15.
  const glass = {
    top: trenchPad / 2,
    left: trenchPad / 2,
    width: radarSize,
    height: radarSize,
    borderRadius: radarSize / 2,
    borderLeftColor: side,
    borderRightColor: side,
  }
  // Later siblings lie on top, so the order matters: the map is at the bottom, then the crack, the
  // face, the glare and the count. The crack shows through only as the face above it fades.
  return (
    <View style={{ position: 'absolute', top: trenchTop, left: trenchLeft, width: trenchSize, height: trenchSize }}>
      <Trench size={trenchSize} />
      <View style={[styles.glass, glass]}>
        <Animated.View style={[styles.layer, mapComes]}>
          <CityMap size={radarSize} />
        </Animated.View>
        <Animated.View style={[styles.layer, crackFlashes]}>
          <Crack size={radarSize} />
        </Animated.View>
        <Animated.View style={[styles.layer, faceGoes]}>
          <RadarFace size={radarSize} color={color} />
        </Animated.View>
        <View style={styles.layer}>
          <Dome size={radarSize} />
        </View>
        <Animated.View style={[styles.layer, styles.middle, countComes]}>
          <MatchCount fonts={layout.fonts} count={matchCount} />
        </Animated.View>
      </View>
    </View>
  )
}

/**
 * The map starts 8% too large and shrinks to fit. The overflow is cut off by the round glass. At
 * phase 0.5 it has an opacity of 0.5 and a scale of 1.04.
 */
const mapComes = animateTrack(reveal, phase => ({
  opacity: phase,
  transform: [{ scale: interpolate(phase, [0, 1], [1.08, 1]) }],
}))
/**
 * The flash peaks at phase 0.15, when the face above it still has an opacity of 0.625, and has
 * died down to 0.2 at phase 0.5.
 */
const crackFlashes = animateTrack(reveal, phase => ({
  opacity: interpolate(phase, [0, 0.15, 0.5, 1], [0, 0.6, 0.2, 0]),
}))
/**
 * The last argument repeats the input range of `interpolate`, here and in `countComes`; change
 * both together. By default `interpolate` continues past its range, so phase 1 would give an
 * opacity of -1.5 here.
 */
const faceGoes = animateTrack(reveal, phase => ({ opacity: interpolate(phase, [0, 0.4], [1, 0]) }), [0, 0.4])
const countComes = animateTrack(reveal, phase => ({ opacity: interpolate(phase, [0.5, 1], [0, 1]) }), [0.5, 1])

/**
 * Three full circles are painted over each other: the dark base, the brass rim and the shadow.
 * Each fill is also the React key, so the fills must differ. The shadow's center is raised to 40%:
 * the bottom edge is at offset 60/60 = 1 and turns black, while the top edge is at 40/60 = 0.67,
 * before the first stop, and keeps its brass.
 */
const Trench = ({ size }: { size: number }) => (
  <Svg width={size} height={size} style={StyleSheet.absoluteFill}>
    <Defs>
      <RadialGradient id="ritual-rim">
        <Stop offset="0.88" stopColor="#CBA135" stopOpacity={0} />
        <Stop offset="0.98" stopColor="#CBA135" stopOpacity={0.5} />
        <Stop offset="1" stopColor="#8A6A1C" stopOpacity={0.8} />
      </RadialGradient>
      <RadialGradient id="ritual-trench" cy="40%" fy="40%" r="60%">
        <Stop offset="0.75" stopColor="#000000" stopOpacity={0} />
        <Stop offset="0.95" stopColor="#000000" stopOpacity={0.8} />
        <Stop offset="1" stopColor="#000000" />
      </RadialGradient>
    </Defs>
    {['#060608', 'url(#ritual-rim)', 'url(#ritual-trench)'].map(fill => (
      <Circle key={fill} cx="50%" cy="50%" r="50%" fill={fill} />
    ))}
  </Svg>
)

/**
 * Two shards in a box of 2 by 2 units, stretched to `size`. The opacity of the layer multiplies
 * theirs, so the brighter one peaks at 0.6 * 0.15 = 0.09.
 */
const Crack = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 2 2">
    <Polygon points="1,0 2,2 1,2" fill="#ffffff" fillOpacity={0.15} />
    <Polygon points="0,2 1,2 0,0" fill="#ffffff" fillOpacity={0.08} />
  </Svg>
)

/** The light on the upper half of the glass. */
const Dome = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 100 100">
    <Defs>
      <LinearGradient id="ritual-glare" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor="#ffffff" stopOpacity={0.12} />
        <Stop offset="0.35" stopColor="#ffffff" stopOpacity={0.03} />
        <Stop offset="1" stopColor="#ffffff" stopOpacity={0} />
      </LinearGradient>
    </Defs>
    <Path d="M 0 0 H 100 V 32 Q 50 50 0 32 Z" fill="url(#ritual-glare)" />
  </Svg>
)

/**
 * Font scaling is capped at 1, because the sizes are already fitted to the glass. `plural` picks
 * the translation key that suits the count.
 */
function MatchCount({ fonts, count }: { fonts: RitualLayout['fonts']; count: number }) {
  const { t } = useI18n()
  const { countValue, countLabel } = fonts
  const word = {
    one: 'radar.ritual.matchesOne',
    few: 'radar.ritual.matchesFew',
    many: 'radar.ritual.matchesMany',
  } as const
  // The shadow grows with the digits but not below 4: a size of 48 gives 4.8, and 39 gives 4.
  const shadow = { textShadowColor: 'rgba(0,0,0,0.85)', textShadowRadius: Math.max(4, 0.1 * countValue) }
  return (
    <>
      <Text
        maxFontSizeMultiplier={1}
        style={[styles.count, shadow, { fontSize: countValue, lineHeight: Math.round(countValue * 1.15) }]}
      >
        {count}
      </Text>
      <Text
        maxFontSizeMultiplier={1}
        style={[styles.matches, { fontSize: countLabel, marginTop: Math.round((4 * countLabel) / 10) }]}
      >
        {t(plural(count, word))}
      </Text>
    </>
  )
}

/**
 * The negative margin of `layer` must match the `borderWidth` of `glass`. Absolute children are
 * placed inside the border, so without it they would be 4 points smaller than `radarSize` and off
 * center.
 */
const styles = StyleSheet.create({
  glass: {
    position: 'absolute',
    overflow: 'hidden',
    backgroundColor: '#050507',
    borderWidth: 2,
    borderTopColor: 'rgba(203,161,53,0.45)',
    borderBottomColor: 'rgba(203,161,53,0.08)',
    boxShadow: '0px 18px 30px rgba(0,0,0,0.6)',
  },
  // Extends under the border of the glass.
  layer: { ...StyleSheet.absoluteFill, margin: -2 },
  middle: { alignItems: 'center', justifyContent: 'center' },
  count: { color: '#CBA135', fontWeight: '900', letterSpacing: -1.5 },
  matches: { color: 'rgba(244,232,204,0.88)', fontWeight: '800', letterSpacing: 3, lineHeight: 15 },
})
