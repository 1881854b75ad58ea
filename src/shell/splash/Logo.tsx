/*
 * Draws the logo of the splash and animates it with three tracks of the timeline. Opacity and
 * scale act on the mark through two nested views, while the glow has a track of its own and can
 * light up independently. The glow is rendered first and so lies behind the mark.
 */
import { StyleSheet } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'
import Svg, { Circle, Defs, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg'

import { animateTrack } from '@/ui'

import { LOGO_SIZE } from './measures'
import { type SplashTimeline } from './timeline'

type LogoProps = Pick<SplashTimeline, 'logoOpacity' | 'logoScale' | 'logoGlow'>

/** The mark lights up in front of a golden ring. */
export const Logo = ({ logoOpacity, logoScale, logoGlow }: LogoProps) => (
  <>
    <Glow logoGlow={logoGlow} />
    <Animated.View style={animateTrack(logoOpacity, opacity => ({ opacity }))}>
      <Animated.View style={animateTrack(logoScale, scale => ({ transform: [{ scale }] }))}>
        <Mark size={LOGO_SIZE} />
      </Animated.View>
    </Animated.View>
  </>
)

function Glow({ logoGlow }: Pick<LogoProps, 'logoGlow'>) {
  // The light comes quickly and then settles: a glow of 0.2 gives an opacity of 0.3, 0.4 gives
  // 0.6, and the rest of the way adds only 0.22. The size grows evenly, to 0.785 at the halfway
  // point.
  const light = animateTrack(logoGlow, glow => ({
    opacity: interpolate(glow, [0, 0.4, 1], [0, 0.6, 0.82]),
    transform: [{ scale: interpolate(glow, [0, 1], [0.55, 1.02]) }],
  }))
  // On the web, SVG ids are shared by the whole document, so the gradient's id has to be unique
  // there as well as match the `fill` that uses it.
  return (
    <Animated.View style={[styles.glow, light]}>
      <Svg width="100%" height="100%">
        <Defs>
          <RadialGradient id="splash-glow">
            <Stop offset="0" stopColor="#D4AF37" stopOpacity={0.5} />
            <Stop offset="0.5" stopColor="#D4AF37" stopOpacity={0.26} />
            <Stop offset="0.75" stopColor="#D4AF37" stopOpacity={0.07} />
            <Stop offset="1" stopColor="#D4AF37" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx="50%" cy="50%" r="50%" fill="url(#splash-glow)" />
        <Circle cx="50%" cy="50%" r="25%" fill="none" stroke="#D4AF37" strokeOpacity={0.4} />
      </Svg>
    </Animated.View>
  )
}

/** The glow reaches twice as far as its ring. */
const GLOW_SIZE = 2 * 0.68 * LOGO_SIZE

/**
 * The first two strings are the outline, the other two are openings inside it, which `evenodd`
 * leaves unfilled. The strings can be joined without spaces because each continues with a command
 * letter.
 */
const WALLS =
  'M292 432 L500 236 Q524 214 548 236 L690 370 Q742 420 722 480 Q712 508 686 524' +
  'Q770 562 770 656 Q770 800 622 800 H332 Q292 800 292 760 Z' +
  'M412 470 V500 H566 Q600 500 600 470 Q600 452 586 438 L524 380 L418 452 Q412 457 412 470 Z' +
  'M412 614 V690 H600 Q646 690 646 652 Q646 614 600 614 Z'

/** The logo from `assets/drawings/mark.svg`. As an image file, it might load too late for the animation. */
const Mark = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="125 113 788 788">
    <Defs>
      <LinearGradient id="splash-wall" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor="#6ee7b7" />
        <Stop offset="0.45" stopColor="#10b981" />
        <Stop offset="1" stopColor="#047857" />
      </LinearGradient>
      <LinearGradient id="splash-window" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor="#fff3c4" />
        <Stop offset="1" stopColor="#d4af37" />
      </LinearGradient>
    </Defs>
    <Path d={WALLS} fill="url(#splash-wall)" fillRule="evenodd" />
    <Circle cx="506" cy="456" r="25" fill="url(#splash-window)" />
  </Svg>
)

/**
 * Taken out of the layout, so that the glow doesn't push the mark aside. With a LOGO_SIZE of 100
 * it is 136 wide, and its ring, with a radius of 25%, is 68 wide.
 */
const styles = StyleSheet.create({ glow: { position: 'absolute', width: GLOW_SIZE, height: GLOW_SIZE } })
