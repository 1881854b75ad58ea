import { type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

// Endless animations are CSS animations, which need no JavaScript and don't count as running interactions.

type Motion = CSSAnimationProperties<ViewStyle>

const endless = (animationDuration: number, animationName: Motion['animationName']): Motion => ({
  animationName,
  animationDuration,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
})

const wave = (opacity: number, from: number, to: number) => ({
  start: { opacity, transform: [{ scale: from }] },
  end: { opacity: 0, transform: [{ scale: to }] },
})

const [first, second] = [wave(0.42, 0.92, 1.85), wave(0.34, 0.96, 1.95)]

/** Two waves around the pill of an active radar. The second one pauses before each round. */
export const radarWaves: readonly Motion[] = [
  endless(1500, { '0%': first.start, '100%': first.end }),
  endless(2260, { '0%': second.start, '33.6%': second.start, '100%': second.end }),
]

const love = wave(0.38, 0.92, 1.85)

export const favoritesWave = endless(1200, { '0%': love.start, '100%': love.end })

const scaled = (scale: number) => ({ transform: [{ scale }] })

export const heartbeat = endless(1100, {
  '0%': scaled(1),
  '32.7%': scaled(1.12),
  '52.7%': scaled(0.96),
  '83.6%': scaled(1),
  '100%': scaled(1),
})

const blink = (dimmed: number): Motion => ({
  ...endless(1240, {
    '0%': { opacity: dimmed },
    '38.7%': { opacity: 1 },
    '50%': { opacity: 1 },
    '88.7%': { opacity: dimmed },
    '100%': { opacity: dimmed },
  }),
  animationTimingFunction: 'ease-in-out',
})

/** The bulb of an inactive radar flashes. */
export const bulbBlink = { disc: blink(0.28), icon: blink(0) }

const [resting, lifted] = [
  { transform: [{ translateY: 0 }, { scale: 1 }] },
  { transform: [{ translateY: -4 }, { scale: 1.028 }] },
]

/** The pill of an inactive radar moves every half minute to draw attention. */
export const nudge: Motion = {
  ...endless(30_000, {
    '0%': resting,
    '2.3%': lifted,
    '4.7%': resting,
    '6.3%': lifted,
    '8%': resting,
    '100%': resting,
  }),
  animationTimingFunction: 'ease-in-out',
  animationDelay: 30_000,
}
