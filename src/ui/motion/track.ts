import { type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { prefersReducedMotion } from './prefersReducedMotion'

/** Timeline of an animated value: from `start` (in ms) on, one move after the other. */
export type Track = { start: number; from: number; moves: readonly Move[] }
export type Move = { to: number; ms: number; ease: (progress: number) => number }

const lengthOf = ({ moves }: Track) => moves.reduce((sum, { ms }) => sum + ms, 0)

function valueAt({ from, moves }: Track, ms: number) {
  let value = from
  let rest = ms
  for (const move of moves) {
    if (rest < move.ms) return value + (move.to - value) * move.ease(rest / move.ms)
    value = move.to
    rest -= move.ms
  }
  return value
}

/** Returns the time in ms at which a rising track reaches the value. */
function timeOf(track: Track, value: number) {
  let [before, after] = [0, lengthOf(track)]
  while (after - before > 0.1) {
    const middle = (before + after) / 2
    if (valueAt(track, middle) < value) before = middle
    else after = middle
  }
  return after
}

const FRAME_MS = 20

/**
 * Animates a style along a track. The keyframes are computed in advance and played natively: smooth even while the app
 * starts, without JavaScript work per frame. `between` skips the values of a rising track that have no visible effect.
 * With reduced motion, the style jumps to its end as soon as the animation starts.
 */
export function animateTrack(
  track: Track,
  styleAt: (value: number) => ViewStyle,
  between?: readonly [number, number],
): CSSAnimationProperties<ViewStyle> {
  const [begin, end] = between ? (between.map(value => timeOf(track, value)) as [number, number]) : [0, lengthOf(track)]
  const frames = Math.ceil((end - begin) / FRAME_MS)
  const keyframes = Array.from({ length: frames + 1 }, (_, frame) => {
    const progress = frame / frames
    return [`${progress * 100}%`, styleAt(valueAt(track, begin + (end - begin) * progress))]
  })
  return {
    // The first style also without the animation, as in `enterAnimation`.
    ...(styleAt(valueAt(track, begin)) as object),
    animationName: Object.fromEntries(keyframes),
    animationDelay: track.start + begin,
    animationDuration: prefersReducedMotion() ? 1 : end - begin,
    animationTimingFunction: 'linear',
    animationFillMode: 'both',
  }
}
