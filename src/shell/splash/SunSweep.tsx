/*
 * Draws a soft vertical band of light with a halo and moves it from left to right as its track
 * runs from 0 to 1. The track sets the opacity and the shift, while the drawing itself stays
 * fixed. The view is placed absolutely, so it takes no room in the layout of the text.
 */
import { StyleSheet } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'
import Svg, { Defs, Ellipse, LinearGradient, Mask, RadialGradient, Rect, Stop } from 'react-native-svg'

import { animateTrack, type Track } from '@/ui'

import { WIDTH } from './measures'

/** A golden light that passes over the text. */
export function SunSweep({ sunSweep }: { sunSweep: Track }) {
  // The opacity is 0 at both ends, so the light neither pops in nor out. With a WIDTH of 400 it
  // moves from -208 to 208, and at value 0.04 it has reached half of its full opacity, 0.47.
  const pass = animateTrack(sunSweep, value => ({
    opacity: interpolate(value, [0, 0.08, 0.92, 1], [0, 0.94, 0.94, 0]),
    transform: [{ translateX: interpolate(value, [0, 1], [-0.52 * WIDTH, 0.52 * WIDTH]) }],
  }))
  // The mask works by brightness: white keeps the band and black hides it, so the band fades
  // towards its top and bottom. The halo needs no mask because its gradient already ends at
  // opacity 0.
  return (
    <Animated.View style={[styles.light, pass]}>
      <Svg width="100%" height="100%">
        <Defs>
          <RadialGradient id="splash-halo">
            <Stop offset="0" stopColor="#FFC83D" stopOpacity={0.3} />
            <Stop offset="0.5" stopColor="#D4AF37" stopOpacity={0.12} />
            <Stop offset="1" stopColor="#D4AF37" stopOpacity={0} />
          </RadialGradient>
          <LinearGradient id="splash-sun">
            <Stop offset="0" stopColor="#D4AF37" stopOpacity={0} />
            <Stop offset="0.3" stopColor="#E8B83A" stopOpacity={0.2} />
            <Stop offset="0.44" stopColor="#FFD870" stopOpacity={0.48} />
            <Stop offset="0.56" stopColor="#FFD870" stopOpacity={0.48} />
            <Stop offset="0.7" stopColor="#E8B83A" stopOpacity={0.2} />
            <Stop offset="1" stopColor="#D4AF37" stopOpacity={0} />
          </LinearGradient>
          <LinearGradient id="splash-fade" x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor="#000000" />
            <Stop offset="0.5" stopColor="#FFFFFF" />
            <Stop offset="1" stopColor="#000000" />
          </LinearGradient>
          <Mask id="splash-ends">
            <Rect width="100%" height="100%" fill="url(#splash-fade)" />
          </Mask>
        </Defs>
        <Ellipse cx="50%" cy="50%" rx="50%" ry="50%" fill="url(#splash-halo)" />
        <Rect x="16.7%" width="66.6%" height="100%" fill="url(#splash-sun)" mask="url(#splash-ends)" />
      </Svg>
    </Animated.View>
  )
}

/**
 * The negative insets let the light reach 26 beyond its parent above and below.
 */
const styles = StyleSheet.create({
  light: { position: 'absolute', alignSelf: 'center', top: -26, bottom: -26, width: 0.45 * WIDTH },
})
