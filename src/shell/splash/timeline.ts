/*
 * Computes when the tracks of the splash start and how they move, from the lengths of its two
 * lines. The starts form a chain from the first line over the second line and the sun to the
 * flight out and the doors, so changing an early constant shifts what follows. The stage animates
 * the tracks, and the timers of the splash use the times for the door sound and the end.
 */
import { Easing } from 'react-native-reanimated'

import { type Move, type Track } from '@/ui'

// All times in milliseconds.
const LOGO_START = 120
const LOGO_LIGHT_MS = 2600
const LINE_1_BEFORE_LOGO_IS_LIT = 2000
const CHARACTER_MS = 30
const LINE_GAP = 72
const SUN_GAP = 56
const SUN_MS = 2750
const FLY_OUT_BEFORE_SUN_ENDS = 1200
const FLY_OUT_MS = 380
const DOOR_MS = 1180
const DOOR_SOUND_LEAD = 26

const { bezierFn, cubic, quad, out, inOut, ease } = Easing
const write = bezierFn(0.25, 0.1, 0.15, 1)

/** Returns the timeline of the splash, which starts once the second line is known. Lengths are in characters. */
export function splashTimeline(line1Length: number, line2Length: number) {
  // 120 + 2600 - 2000 = 720, so the line starts while the logo is still lighting up.
  const line1Start = LOGO_START + LOGO_LIGHT_MS - LINE_1_BEFORE_LOGO_IS_LIT
  const line2Start = line1Start + CHARACTER_MS * line1Length + LINE_GAP
  const sunStart = line2Start + CHARACTER_MS * line2Length + SUN_GAP
  // The exit begins while the sun is still passing, 1550 ms into its 2750.
  const flyOutStart = sunStart + SUN_MS - FLY_OUT_BEFORE_SUN_ENDS
  const doorStart = flyOutStart + FLY_OUT_MS

  // The glow of the door edge lasts 75 + 85 + 732 = 892 ms, so it is gone before the doors stop
  // after 1180 ms.
  const tracks = {
    logoOpacity: rise(LOGO_START, LOGO_LIGHT_MS, bezierFn(0.11, 0.008, 0.09, 1)),
    logoScale: {
      start: LOGO_START,
      from: 0.88,
      moves: [
        { to: 0.994, ms: Math.round(0.88 * LOGO_LIGHT_MS), ease: bezierFn(0.16, 1, 0.3, 1) },
        { to: 1, ms: SPRING_MS, ease: settle },
      ],
    },
    logoGlow: rise(LOGO_START + 600, Math.round(0.75 * LOGO_LIGHT_MS), out(cubic)),
    line1: rise(line1Start, writingMs(line1Length), write),
    line2: rise(line2Start, writingMs(line2Length), write),
    sunSweep: rise(sunStart, SUN_MS, bezierFn(0.4, 0.02, 0.18, 1)),
    backdropOpacity: { start: flyOutStart, from: 1, moves: [{ to: 0, ms: FLY_OUT_MS, ease: out(cubic) }] },
    exitLift: rise(flyOutStart, FLY_OUT_MS, bezierFn(0.34, 0, 0.22, 1)),
    doorEdgeGlow: {
      start: doorStart,
      from: 0,
      moves: [
        { to: 1, ms: 75, ease: out(quad) },
        { to: 0.74, ms: 85, ease: inOut(ease) },
        { to: 0, ms: Math.round(0.62 * DOOR_MS), ease: out(cubic) },
      ],
    },
    doorOpen: rise(doorStart, DOOR_MS, bezierFn(0.55, 0, 0.05, 1)),
  } satisfies Record<string, Track>

  return { ...tracks, doorSound: doorStart - DOOR_SOUND_LEAD, end: doorStart + DOOR_MS }
}

export type SplashTimeline = ReturnType<typeof splashTimeline>

const rise = (start: number, ms: number, ease: Move['ease']): Track => ({
  start,
  from: 0,
  moves: [{ to: 1, ms, ease }],
})

/**
 * For 19 characters this gives 670 ms, although the next line starts after 642, so the two overlap
 * slightly. The minimum applies below four characters.
 */
const writingMs = (length: number) => Math.max(220, CHARACTER_MS * length + 100)

const SPRING_MS = 600

/** A spring with damping 14, stiffness 90 and mass 0.6, which comes to rest in this time. */
function settle(progress: number) {
  const seconds = (progress * SPRING_MS) / 1000
  const decay = 14 / (2 * 0.6)
  // The root needs decay to stay below the square root of 90 / 0.6, about 12.25. It is about 11.67
  // here, but a damping of 15 would already give NaN.
  const turn = Math.sqrt(90 / 0.6 - decay ** 2)
  // At progress 1 the exponent is -7, which leaves the result within 0.002 of 1.
  return 1 - Math.exp(-decay * seconds) * (Math.cos(turn * seconds) + (decay / turn) * Math.sin(turn * seconds))
}
