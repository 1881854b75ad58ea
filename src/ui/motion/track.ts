import { type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { prefersReducedMotion } from './prefersReducedMotion'

/** An animated value: from `start` on (in milliseconds) it makes one move after the other. */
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

/** When a rising track reaches the value. */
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
 * The look that follows a track. It is worked out beforehand, so that the system plays it by itself: smooth also while
 * the app under it starts, and without any work of ours per frame. `between` leaves out where a rising track has no
 * effect yet or any more. Where the system is to move less, the whole way is made at once when it begins.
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
    // As in `enterAnimation`.
    ...(styleAt(valueAt(track, begin)) as object),
    animationName: Object.fromEntries(keyframes),
    animationDelay: track.start + begin,
    animationDuration: prefersReducedMotion() ? 1 : end - begin,
    animationTimingFunction: 'linear',
    animationFillMode: 'both',
  }
}
