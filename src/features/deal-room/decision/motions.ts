import { type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { backAndForth } from '@/ui'

type Look = { opacity?: number; scale?: number }

const styleOf = ({ opacity = 1, scale = 1 }: Look) => ({ opacity, transform: [{ scale }] })

/** Endless heartbeat: two beats and a rest. */
export const heartbeat = (from: Look, to: Look): CSSAnimationProperties<ViewStyle> => {
  const [rest, beat] = [styleOf(from), styleOf(to)]
  return {
    animationName: { '0%': rest, '10%': beat, '18%': rest, '28%': beat, '41%': rest, '100%': rest },
    animationDuration: 1100,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
  }
}

/** Endless change between two looks. */
export const glow = (from: Look, to: Look, ms: number) => backAndForth(ms, { from: styleOf(from), to: styleOf(to) })
