/*
 * Fills the splash with small dots that fade in, rise and sink again without end. Their random
 * values are drawn once and kept in state, and CSS animations do the rest without further renders.
 * Each dot consists of two nested views, so that swaying and rising can run at different paces.
 */
import { useState } from 'react'
import { StyleSheet, type ViewStyle } from 'react-native'
import Animated, { css, type CSSAnimationProperties, cubicBezier } from 'react-native-reanimated'

import { HEIGHT, WIDTH } from './measures'

const COUNT = 80
/**
 * The first 25 of the 80 are golden, which leaves 55 white ones.
 */
const WARM_COUNT = 25

const { random } = Math

/**
 * Has the signature of an `Array.from` callback, which passes the index second. With a HEIGHT of
 * 800, dots start between 480 and 1280, so some come up from below the screen.
 */
function makeParticle(_: unknown, index: number) {
  const isWarm = index < WARM_COUNT
  return {
    isWarm,
    // Whole pixels, because dots between two pixels don't look round.
    startX: Math.round(WIDTH * random()),
    startY: Math.round(HEIGHT / 2 + HEIGHT * random() + 80),
    size: isWarm ? 1.1 + 1.6 * random() : 2.1 + 2.2 * random(),
    duration: (isWarm ? 13_000 : 9000) + 8000 * random(),
    delay: 1600 * random(),
    driftX: isWarm ? (random() - 0.5) * 70 : 0,
    opacity: isWarm ? 0.28 + 0.22 * random() : 0.38 + 0.28 * random(),
  }
}

/** Dust that rises slowly. The golden grains also sway. */
export function Particles() {
  // Drawing new values on each render would make the dots jump.
  const [particles] = useState(() => Array.from({ length: COUNT }, makeParticle))
  return particles.map((particle, index) => <Particle key={index} {...particle} />)
}

/**
 * Both movements animate `transform`, and on a single view one would override the other. The
 * opacity is split as well: the inner view fades to 1, and the outer one sets how strong the dot
 * finally is. The 'backwards' fill keeps the dot invisible during its delay.
 */
function Particle({ isWarm, startX, startY, size, duration, delay, driftX, opacity }: ReturnType<typeof makeParticle>) {
  return (
    <Animated.View style={[styles.place, { left: startX, top: startY, opacity }, sway(driftX, duration, delay)]}>
      <Animated.View
        style={[
          isWarm ? styles.warm : styles.cool,
          { width: size, height: size, borderRadius: size / 2 },
          {
            animationName: [fadeIn, rise],
            animationDuration: [1600, duration],
            animationDelay: [delay, delay],
            animationIterationCount: [1, 'infinite'],
            animationDirection: ['normal', 'alternate'],
            animationTimingFunction: ['ease', 'linear'],
            animationFillMode: 'backwards',
          },
        ]}
      />
    </Animated.View>
  )
}

const fadeIn = css.keyframes({ from: { opacity: 0 }, to: { opacity: 1 } })
/**
 * Played in alternating directions, so a dot sinks back instead of jumping down by 300.
 */
const rise = css.keyframes({ from: { transform: [{ translateY: 0 }] }, to: { transform: [{ translateY: -300 }] } })

function sway(driftX: number, duration: number, delay: number): CSSAnimationProperties<ViewStyle> | undefined {
  // White dots have a drift of 0 and need no animation. Golden ones drift by up to 35 either way:
  // a drift of 20 goes from 0 to 20, then to -9, and back again.
  if (Math.abs(driftX) <= 1) return
  return {
    animationName: {
      from: { transform: [{ translateX: 0 }] },
      '52%': { transform: [{ translateX: driftX }] },
      to: { transform: [{ translateX: -0.45 * driftX }] },
    },
    animationDuration: duration,
    animationDelay: delay,
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
    animationTimingFunction: cubicBezier(0.37, 0, 0.63, 1),
  }
}

const styles = StyleSheet.create({
  place: { position: 'absolute' },
  warm: { backgroundColor: 'rgba(212,175,55,0.85)' },
  cool: { backgroundColor: 'rgba(255,255,255,0.92)' },
})
