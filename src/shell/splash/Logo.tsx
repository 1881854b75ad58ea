import { StyleSheet } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg'

import { animateTrack } from '@/ui'

import { Mark } from './Mark'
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
  const light = animateTrack(logoGlow, glow => ({
    opacity: interpolate(glow, [0, 0.4, 1], [0, 0.6, 0.82]),
    transform: [{ scale: interpolate(glow, [0, 1], [0.55, 1.02]) }],
  }))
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

const styles = StyleSheet.create({ glow: { position: 'absolute', width: GLOW_SIZE, height: GLOW_SIZE } })
