/*
 * Checks the timeline as plain numbers, then the whole splash on fake timers, from the saved slot
 * to the final callback. The helper start renders the splash and lets the stored tagline arrive,
 * after which pass moves the fake clock to the moment of interest. The last two tests cover the
 * helpers for partial tracks and word positions.
 */
import { act, render } from '@testing-library/react-native'

import { fakeHaptics } from '@/platform/haptics/fake'
import { fakeSounds } from '@/platform/sounds/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { animateTrack } from '@/ui'

import { SplashScreen } from './index'
import { Particles } from './Particles'
import { splashTimeline } from './timeline'
import { getWordSpans } from './words'

let mockWantsLess: boolean
// Jest moves this call above the imports and accepts the variable because its name starts with
// "mock". It is read when the function is called, so a test can change it before rendering.
jest.mock('@/ui/motion/prefersReducedMotion', () => ({ prefersReducedMotion: () => mockWantsLess }))

/**
 * Repeats the key in taglines.ts, which is not exported, so the two have to change together.
 */
const SLOT_KEY = '@Brontavi_splash_tagline_slot'

beforeEach(() => {
  mockWantsLess = false
  jest.useFakeTimers()
})
afterEach(() => void jest.useRealTimers())

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

/** Renders the splash up to the start of its animations. */
async function start(savedSlot: string | undefined, onFinish: () => void, onDrawn = jest.fn()) {
  fakeStorage.values[SLOT_KEY] = savedSlot
  const splash = render(<SplashScreen onDrawn={onDrawn} onFinish={onFinish} />)
  // Zero milliseconds are enough for the saved slot to be read and the tagline to be rendered.
  await pass(0)
  return splash
}

// Eight characters fewer in the second line make the steps after it start 8 * 30 = 240 ms earlier,
// while both lines start as before.
test.each([
  [44, { line1: 720, line2: 1362, sunSweep: 2738, exitLift: 4288, doorOpen: 4668 }, 5848],
  [36, { line1: 720, line2: 1362, sunSweep: 2498, exitLift: 4048, doorOpen: 4428 }, 5608],
])('starts each step at its time if the second line has %i characters', (line2Length, starts, end) => {
  const timeline = splashTimeline(19, line2Length)
  for (const [step, start] of Object.entries(starts)) {
    expect([step, timeline[step as keyof typeof starts].start]).toEqual([step, start])
  }
  expect([timeline.doorSound, timeline.end]).toEqual([starts.doorOpen - 26, end])
})

// The saved text is first reduced to a slot: '-1' becomes 2, '7 ' becomes 1, and text without a
// number counts as 0. Slot 0 has the line of 44 characters, hence its later end.
test.each([
  [undefined, 5848, '1'],
  ['1', 5608, '2'],
  ['2', 5608, '0'],
  ['-1', 5608, '0'],
  ['7 ', 5608, '2'],
  ['none', 5848, '1'],
])('with the saved tagline slot %p, ends after %i ms and saves %p', async (savedSlot, end, next) => {
  const [onDrawn, onFinish] = [jest.fn(), jest.fn()]
  await start(savedSlot, onFinish, onDrawn)
  // The timers restart with the first frame, so the end comes slightly later than the timeline
  // says. The margin of 30 ms on both sides allows for that.
  await pass(end - 30)
  expect(onDrawn).toHaveBeenCalledTimes(1)
  expect(fakeSounds.played).toMatchObject([{ volume: 0.24, isAmbient: true }])
  expect(fakeHaptics.felt).toEqual(['medium'])
  expect(onFinish).not.toHaveBeenCalled()
  // The next slot must not be saved before the end, or a splash that was cut short would skip its
  // tagline.
  expect(fakeStorage.values[SLOT_KEY]).toBe(savedSlot)
  await pass(60)
  expect(onFinish).toHaveBeenCalledTimes(1)
  expect(fakeStorage.values[SLOT_KEY]).toBe(next)
})

test('calls only the latest onFinish, and none if unmounted before the end', async () => {
  const [first, newest, closed] = [jest.fn(), jest.fn(), jest.fn()]
  const splash = await start('1', first)
  splash.rerender(<SplashScreen onDrawn={jest.fn()} onFinish={newest} />)
  await pass(6000)
  expect([first, newest].map(({ mock }) => mock.calls.length)).toEqual([0, 1])

  // This puts the slot back to '1', because the splash that finished above has saved '2'.
  const other = await start('1', closed)
  await pass(3000)
  other.unmount()
  await pass(6000)
  expect(closed).not.toHaveBeenCalled()
  expect(fakeStorage.values[SLOT_KEY]).toBe('1')
})

test('shows particles unless the user prefers reduced motion', async () => {
  for (const wantsLess of [false, true]) {
    mockWantsLess = wantsLess
    const splash = await start('1', jest.fn())
    await pass(16)
    expect(splash.UNSAFE_queryAllByType(Particles)).toHaveLength(wantsLess ? 0 : 1)
    splash.unmount()
  }
})

test('ends on time in a hidden browser tab, which renders no frames', async () => {
  // The frame callback does not run here, so the timers set directly in the effect have to end the
  // splash, and onDrawn stays uncalled.
  jest.spyOn(globalThis, 'requestAnimationFrame').mockReturnValue(0)
  const [onDrawn, onFinish] = [jest.fn(), jest.fn()]
  await start('1', onFinish, onDrawn)
  await pass(5608)
  expect([onDrawn, onFinish].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
})

// The part from 0.25 to 0.5 of 800 ms starts at 100 + 200 = 300 and lasts 200.
test('animateTrack can play only a part of a track', () => {
  const value = { start: 100, from: 0, moves: [{ to: 1, ms: 800, ease: (progress: number) => progress }] }
  const { animationDelay, animationDuration, animationName } = animateTrack(
    value,
    opacity => ({ opacity }),
    [0.25, 0.5],
  )
  expect(animationDelay).toBeCloseTo(300, 0)
  expect(animationDuration).toBeCloseTo(200, 0)
  expect(animationName).toMatchObject({
    '0%': { opacity: expect.closeTo(0.25) },
    '100%': { opacity: expect.closeTo(0.5) },
  })
})

// Spaces count towards the positions: 1 + 7 letters + 2 spaces = 10.
test('getWordSpans returns each word with its position in the line', () => {
  expect(getWordSpans(' Widzisz  więcej. ')).toEqual([
    { word: 'Widzisz', start: 1 },
    { word: 'więcej.', start: 10 },
  ])
})
