import { Easing } from 'react-native-reanimated'

import { type Track } from '@/ui'

// All times in milliseconds from the start.
export const REVEAL_START = 4600
export const FLY_AWAY_START = 7000
export const RITUAL_END = FLY_AWAY_START + 1400

const { exp, cubic, out, in: easeIn, inOut } = Easing
const rise = (start: number, ms: number, ease: (progress: number) => number): Track => ({
  start,
  from: 0,
  moves: [{ to: 1, ms, ease }],
})

/** The machine comes up. */
export const powerOn = rise(0, 1200, out(exp))
/** The glass breaks and uncovers the city map. */
export const reveal = rise(REVEAL_START, 800, inOut(cubic))
export const flyAway = rise(FLY_AWAY_START, RITUAL_END - FLY_AWAY_START, easeIn(cubic))

/** The glass breaks soon after the reveal has begun. */
export const GLASS_BREAKS = REVEAL_START + 197

const DEGREES_PER_MS = 360 / 1600
/** Total rotation of the sweep when it stops. */
export const SWEEP_DEGREES = REVEAL_START * DEGREES_PER_MS

/** `angle` in degrees, `distance` as a share of the radius. Each lights up just before the sweep passes. */
export const BLIPS = [
  { angle: 43, distance: 0.74 },
  { angle: 118, distance: 0.66 },
  { angle: 171, distance: 0.81 },
  { angle: 229, distance: 0.69 },
  { angle: 287, distance: 0.77 },
  { angle: 338, distance: 0.64 },
  { angle: 89, distance: 0.84 },
  { angle: 204, distance: 0.71 },
].map(blip => ({ ...blip, litAt: Math.round((blip.angle - 12) / DEGREES_PER_MS) }))
