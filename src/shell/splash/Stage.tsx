/*
 * Stacks the layers of the splash and ties them to the tracks of one timeline. Later siblings lie
 * above earlier ones: the backdrop at the bottom, then the doors, the particles, the logo and the
 * text. The track exitLift moves the logo up and the text down, and doorOpen, which starts when
 * exitLift ends, fades out the particles.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { memo } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'

import { animateTrack, Deferred, prefersReducedMotion, type Track } from '@/ui'

import { Doors } from './Doors'
import { Logo } from './Logo'
import { EXIT_DOWN, EXIT_UP, LOGO_SIZE } from './measures'
import { Particles } from './Particles'
import { SplashWordWrappedLine } from './SplashWordWrappedLine'
import { SunSweep } from './SunSweep'
import { HEADLINE } from './taglines'
import { type SplashTimeline } from './timeline'

type StageProps = { line2: string; timeline: SplashTimeline }

/** The visible part of the splash. Rendered once, because the animations are played natively. */
export const Stage = memo(function Stage({ line2, timeline }: StageProps) {
  // Both tracks run from 0 to 1, so 1 - open takes the particles from visible to gone.
  const { exitLift, doorOpen } = timeline
  return (
    <>
      <Backdrop backdropOpacity={timeline.backdropOpacity} />
      <Doors {...timeline} />
      <Animated.View style={[StyleSheet.absoluteFill, animateTrack(doorOpen, open => ({ opacity: 1 - open }))]}>
        <Deferred>{!prefersReducedMotion() && <Particles />}</Deferred>
      </Animated.View>
      <Animated.View style={[styles.centre, flyUp(exitLift)]}>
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

/** The logo also fades, because it only moves to the edge of the screen, where it would cover the open doors. */
const flyUp = (exitLift: Track) =>
  animateTrack(exitLift, lift => ({
    opacity: interpolate(lift, [0.4, 0.95], [1, 0], 'clamp'),
    transform: [{ translateY: lift * EXIT_UP }],
  }))

/**
 * No fade is needed here: the text starts below the middle, and 0.52 of the window height takes it
 * past the lower edge. At a height of 800 it moves down by 416.
 */
const dropDown = (exitLift: Track) =>
  animateTrack(exitLift, lift => ({ transform: [{ translateY: lift * EXIT_DOWN }] }))

const Backdrop = ({ backdropOpacity }: Pick<SplashTimeline, 'backdropOpacity'>) => (
  <Animated.View style={[StyleSheet.absoluteFill, animateTrack(backdropOpacity, opacity => ({ opacity }))]}>
    <LinearGradient colors={['#0b0b0d', '#000000']} style={StyleSheet.absoluteFill} />
    <LinearGradient colors={['rgba(255,255,255,0.05)', 'rgba(255,255,255,0)']} style={styles.sheen} />
  </Animated.View>
)

/**
 * The text hangs from the middle of the screen, pushed down by half the logo size plus 26: for a
 * logo of 340 that is 196.
 */
const styles = StyleSheet.create({
  sheen: { position: 'absolute', top: 0, left: 0, right: 0, height: '30%' },
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  text: {
    position: 'absolute',
    top: '50%',
    alignSelf: 'center',
    marginTop: LOGO_SIZE / 2 + 26,
    gap: 14,
    alignItems: 'center',
  },
})
