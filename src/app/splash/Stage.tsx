import { LinearGradient } from 'expo-linear-gradient'
import { memo } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg'

import { Photo } from '@/ui'

import { Doors } from './Doors'
import { EXIT_DOWN, EXIT_UP, LOGO_SIZE } from './measures'
import { Particles } from './Particles'
import { SplashWordWrappedLine } from './SplashWordWrappedLine'
import { SunSweep } from './SunSweep'
import { HEADLINE } from './taglines'
import { type SplashTimeline } from './timeline'
import { follow, type Track } from './track'

type StageProps = { line2: string; timeline: SplashTimeline }

/** Everything that is seen of the splash. It is drawn once: from then on the system plays the animations. */
export const Stage = memo(function Stage({ line2, timeline }: StageProps) {
  const { exitLift, doorOpen } = timeline
  return (
    <>
      <Backdrop backdropOpacity={timeline.backdropOpacity} />
      <Doors {...timeline} />
      <Animated.View style={[StyleSheet.absoluteFill, follow(doorOpen, open => ({ opacity: 1 - open }))]}>
        <Particles />
      </Animated.View>
      <Animated.View style={[styles.centre, flyUp(exitLift)]}>
        <Glow logoGlow={timeline.logoGlow} />
        <Logo {...timeline} />
      </Animated.View>
      <Animated.View style={[styles.text, dropDown(exitLift)]}>
        <SplashWordWrappedLine text={HEADLINE} reveal={timeline.line1} />
        <SplashWordWrappedLine text={line2} reveal={timeline.line2} />
        <SunSweep sunSweep={timeline.sunSweep} />
      </Animated.View>
    </>
  )
})

/** The way up ends at the rim of the screen, so the logo also fades: it must not hang there over the open doors. */
const flyUp = (exitLift: Track) =>
  follow(exitLift, lift => ({
    opacity: interpolate(lift, [0.4, 0.95], [1, 0], 'clamp'),
    transform: [{ translateY: lift * EXIT_UP }],
  }))

const dropDown = (exitLift: Track) => follow(exitLift, lift => ({ transform: [{ translateY: lift * EXIT_DOWN }] }))

const Backdrop = ({ backdropOpacity }: Pick<SplashTimeline, 'backdropOpacity'>) => (
  <Animated.View style={[StyleSheet.absoluteFill, follow(backdropOpacity, opacity => ({ opacity }))]}>
    <LinearGradient colors={['#0b0b0d', '#000000']} style={StyleSheet.absoluteFill} />
    <LinearGradient colors={['rgba(255,255,255,0.05)', 'rgba(255,255,255,0)']} style={styles.sheen} />
  </Animated.View>
)

function Glow({ logoGlow }: Pick<SplashTimeline, 'logoGlow'>) {
  const light = follow(logoGlow, glow => ({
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

const Logo = ({ logoOpacity, logoScale }: Pick<SplashTimeline, 'logoOpacity' | 'logoScale'>) => (
  <Animated.View style={follow(logoOpacity, opacity => ({ opacity }))}>
    <Animated.View style={follow(logoScale, scale => ({ transform: [{ scale }] }))}>
      <Photo source={require('../../../assets/images/splash.png')} fit="contain" style={styles.logo} />
    </Animated.View>
  </Animated.View>
)

/** The glow reaches twice as far as its ring. */
const GLOW_SIZE = 2 * 0.68 * LOGO_SIZE

const styles = StyleSheet.create({
  sheen: { position: 'absolute', top: 0, left: 0, right: 0, height: '30%' },
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute', width: GLOW_SIZE, height: GLOW_SIZE },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE, backgroundColor: 'transparent' },
  text: {
    position: 'absolute',
    top: '50%',
    alignSelf: 'center',
    marginTop: LOGO_SIZE / 2 + 26,
    gap: 14,
    alignItems: 'center',
  },
})
