/*
 * Drives the rating rules through their exported functions, with a faked clock, storage, review
 * dialog and links. A test either calls the functions as the app would or writes a record straight
 * under KEY, then moves the clock and asks whether the prompt may be offered. The saved JSON is
 * the state that the calls share.
 */
import { device } from '@/platform/device/fake'
import { fakeLinks } from '@/platform/links/fake'
import { fakeReview } from '@/platform/review/fake'
import { fakeStorage } from '@/platform/storage/fake'

import {
  type AppRatingOutcome,
  bootstrapAppRatingSession,
  markAppRatingPromptShown,
  recordPositiveAppMoment,
  requestNativeStoreReview,
  shouldOfferAppRatingPrompt,
  subscribeAppRatingPromptEvaluation,
} from './rating'

const KEY = '@brontavi:appRating:v1'
const DAY = 86_400_000
/**
 * Moves the clock relative to its present value, so calls add up; fractions and negative days
 * work, too.
 */
const pass = (days: number) => jest.setSystemTime(Date.now() + days * DAY)

const startApp = async (times: number) => {
  for (let start = 0; start < times; start++) await bootstrapAppRatingSession()
}

beforeEach(() => jest.useFakeTimers())

test('offers the rating prompt only after three starts, a positive moment and a day', async () => {
  await startApp(2)
  await recordPositiveAppMoment('offer_published')
  // With nothing stored, installAt is the time at which the module was loaded, so one day is just
  // enough. The missing third start still blocks the prompt.
  pass(1)
  expect(await shouldOfferAppRatingPrompt()).toBe(false)
  await startApp(1)
  expect(await shouldOfferAppRatingPrompt()).toBe(true)
  fakeReview.hasStore = false
  expect(await shouldOfferAppRatingPrompt()).toBe(false)
  fakeReview.hasStore = true
  pass(-0.5)
  expect(await shouldOfferAppRatingPrompt()).toBe(false)
  // An unreadable record must lead to a plain false, not to a rejected promise.
  fakeStorage.values[KEY] = 'no json'
  expect(await shouldOfferAppRatingPrompt()).toBe(false)
})

test.each([
  [['soft', 'declined'], 90],
  [['soft', 'soft'], 120],
  [['declined', 'completed'], Infinity],
] as [AppRatingOutcome[], number][])(
  'after the outcomes %j, offers the rating prompt again in %d days',
  async (outcomes, days) => {
    // Meets each threshold exactly, so that the outcomes alone decide.
    fakeStorage.values[KEY] = JSON.stringify({ installAt: Date.now() - DAY, sessions: 3, positiveMoments: 1 })
    for (const outcome of outcomes) await markAppRatingPromptShown(outcome)
    // Stops just short of the limit, at 89.99 days for 90, and the next step reaches it. "Never"
    // is tried with ten years.
    pass(days === Infinity ? 3650 : days - 0.01)
    expect(await shouldOfferAppRatingPrompt()).toBe(false)
    pass(0.01)
    expect(await shouldOfferAppRatingPrompt()).toBe(days !== Infinity)
  },
)

test('keeps concurrent changes, and calls listeners once a positive moment is saved', async () => {
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {})
  const told: unknown[] = []
  // The failing listener subscribes first: the second one is reached only if the error is caught
  // inside the loop.
  const stops = [
    subscribeAppRatingPromptEvaluation(() => {
      throw new Error('broken')
    }),
    subscribeAppRatingPromptEvaluation(() => told.push(JSON.parse(fakeStorage.values[KEY] ?? ''))),
  ]
  // None of the three waits for another. Each rewrites the whole record, so without the queue in
  // savedRecord the last write would drop the other counts.
  await Promise.all([startApp(1), recordPositiveAppMoment('offer_published'), markAppRatingPromptShown('soft')])
  // The listener reads the storage while it's being called, which proves that the moment was saved
  // before. The soft decline is queued later and isn't expected yet.
  expect(told).toEqual([expect.objectContaining({ sessions: 1, positiveMoments: 1 })])
  expect(JSON.parse(fakeStorage.values[KEY] ?? '')).toMatchObject({
    sessions: 1,
    positiveMoments: 1,
    softDeclines: 1,
  })
  stops.forEach(stop => stop())
  await recordPositiveAppMoment('offer_published')
  expect(told).toHaveLength(1)
})

test('asks for a review inside the app, or else opens the store', async () => {
  expect(await requestNativeStoreReview()).toBe(true)
  expect(fakeLinks.opened).toEqual([])
  fakeReview.isAvailable = false
  for (const platform of ['android', 'ios'] as const) {
    device.platform = platform
    expect(await requestNativeStoreReview()).toBe(true)
  }
  fakeLinks.isBroken = true
  expect(await requestNativeStoreReview()).toBe(false)
  expect(fakeLinks.opened.slice(0, 2)).toEqual([
    expect.stringMatching(/^market:\/\/details\?id=.+/),
    expect.stringMatching(/^https:\/\/apps\.apple\.com\/app\/id.+/),
  ])
})
