/*
 * Runs the commit and restore of a calibration against a fake service and fake storage, and checks
 * the four places it reaches: the stores, the device, the preferences request and the search
 * history. Most of the cases are about order and failure: slow answers, lost connections, server
 * errors and a change of user. Timers are fake, so retries happen only when a test moves the time
 * forward with `wait`.
 */
import { act, renderHook } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { fakeResponses, type Replies, requestBodies, wait } from '@/testing/renderScreen'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from '../matching/filters'
import { type Calibration } from './calibration'
import { commitCalibration } from './commit'
import { useRadarStore } from './radarStore'
import { useRestoredCalibration } from './restore'
import { logRadarCalibrationSearch } from './searchLog'

const PREFERENCES = '/api/radar/preferences'
const HISTORY = '/api/radar/search-history'
const COMMITTED = '@brontavi_radar_committed_v1'
const area = { centerLat: 50, centerLng: 20, radiusKm: 2.5 }
/**
 * The calibration as stored on the device, or null if there is none.
 */
const kept = () => JSON.parse(fakeStorage.values[COMMITTED] ?? 'null')
const applied = () => useRadarStore.getState().applied

/**
 * Names only what differs from the defaults. The default has `pushNotifications` off, which the
 * test of the emptied area relies on.
 */
const calibrate = (filters: Partial<RadarFilters>, mapBounds: Calibration['mapBounds'] = null): Calibration => ({
  filters: { ...DEFAULT_RADAR_FILTERS, ...filters },
  mapBounds,
})

const signIn = (id: number) => act(() => useAuthStore.setState({ user: normalizeUser({ id }), token: `t${id}` }))

const commit = (calibration: Calibration) => act(() => commitCalibration(calibration))

/**
 * The tests change this object in place after it was handed to `fakeResponses`. Assigning a new
 * object within a test would have no effect on the fake. A path that is deleted from it stands for
 * a lost connection.
 */
let replies: Replies
beforeEach(() => {
  jest.useFakeTimers()
  replies = { [PREFERENCES]: { json: {} }, [HISTORY]: { json: {} } }
  fakeResponses(replies)
  useAuthStore.setState({ user: null, token: null, isRadarActive: false })
})
afterEach(() => void jest.useRealTimers())

test('commitCalibration updates the session, the service, the device and the search history', async () => {
  signIn(7)
  const calibration = calibrate({ city: 'Kraków', pushNotifications: true }, area)
  await commit(calibration)
  // `commitCalibration` doesn't await its requests, so they need a moment to go out.
  await wait(0)
  expect(applied()).toEqual(calibration)
  expect(useAuthStore.getState().isRadarActive).toBe(true)
  const place = { city: 'Kraków', lat: 50, lng: 20, radius: 2.5 }
  expect(requestBodies(PREFERENCES)).toEqual([
    expect.objectContaining({ userId: 7, pushNotifications: true, ...place }),
  ])
  expect(requestBodies(HISTORY)).toEqual([expect.objectContaining({ source: 'radar_calibration', ...place })])
  expect(kept()).toMatchObject({ userId: 7, ...calibration })
})

test('removes the area if the radar is off and reset, but keeps it while the radar is on', async () => {
  signIn(7)
  await commit(calibrate({ pushNotifications: true }, area))
  expect(applied().mapBounds).toEqual(area)
  // Now the radar is off and its filters are the defaults, so the area that is passed in must be
  // dropped, both in the store and on the device.
  await commit(calibrate({}, area))
  expect([applied().mapBounds, kept().mapBounds]).toEqual([null, null])
})

test('restores the calibration from the device, and sends it to the service before any newer one', async () => {
  fakeStorage.values[COMMITTED] = JSON.stringify({
    userId: 7,
    ...calibrate({ city: 'Hel', pushNotifications: true }),
  })
  let answer = (_: Reply) => {}
  // Keeps the request open until the test calls `answer`, so that the second commit happens while
  // the first is still on its way.
  replies[PREFERENCES] = new Promise(resolve => (answer = resolve))
  signIn(7)
  renderHook(useRestoredCalibration)
  await wait(0)
  // The session says whether the radar is on.
  expect(applied()).toEqual(calibrate({ city: 'Hel' }))
  await commit(calibrate({ city: 'Sopot' }))
  await wait(0)
  // Sopot has to wait: if both were under way at once, the older one could arrive last and win.
  expect(requestBodies(PREFERENCES)).toHaveLength(1)
  answer({ json: {} })
  await wait(0)
  expect(requestBodies(PREFERENCES)).toMatchObject([{ city: 'Hel', pushNotifications: false }, { city: 'Sopot' }])
})

test('sends only the last calibration that was applied offline, once the device is online again', async () => {
  signIn(7)
  delete replies[PREFERENCES]
  delete replies[HISTORY]
  for (const city of ['Hel', 'Sopot']) await commit(calibrate({ city }))
  await wait(0)
  // Forgets the failed attempts, so that only requests made after the connection is back are
  // counted.
  fakeHttp.requests = []
  replies[PREFERENCES] = replies[HISTORY] = { json: {} }
  // Logging a search is the request that gets through again. Its own city, Gdynia, goes to the
  // history only, so the Sopot seen below must come from the calibration that was left unsent.
  logRadarCalibrationSearch(calibrate({ city: 'Gdynia' }))
  await wait(0)
  expect(requestBodies(PREFERENCES)).toMatchObject([{ city: 'Sopot' }])
})

test('retries a calibration after a server error, unless a newer one was applied', async () => {
  signIn(7)
  replies[PREFERENCES] = { status: 500 }
  for (const city of ['Hel', 'Sopot']) await commit(calibrate({ city }))
  await wait(0)
  fakeHttp.requests = []
  replies[PREFERENCES] = { json: {} }
  // Long enough for a retry to come due. Hel failed as well, but Sopot has replaced it and is sent
  // alone.
  await wait(10 * 60_000)
  expect(requestBodies(PREFERENCES)).toMatchObject([{ city: 'Sopot' }])
})

// The service may answer under `radarPreference` or `pref`. Numbers may come as text, so a
// longitude of '20' becomes 20. A radius of 0 means no area, and the mode becomes `CITY`. An
// unknown property type falls back to the default, and a threshold of '47.6' ends up as 50. The
// body of a refusal is ignored, even if it holds preferences.
test.each<[string, Reply, Calibration]>([
  [
    'with an area',
    { json: { radarPreference: { city: 'Kraków', propertyType: null, lat: 50, lng: '20', radius: 2.5, maxPrice: 9 } } },
    calibrate({ city: 'Kraków', maxPrice: 9 }, area),
  ],
  [
    'without an area',
    { json: { radarPreference: null, pref: { city: 'Hel', radius: 0, lat: 1, lng: 1, transactionType: 'RENT' } } },
    calibrate({ calibrationMode: 'CITY', city: 'Hel', transactionType: 'RENT' }),
  ],
  [
    'with unknown values',
    { json: { pref: { propertyType: 'LOFT', minMatchThreshold: '47.6' } } },
    calibrate({ calibrationMode: 'CITY', matchThreshold: 50 }),
  ],
  ['defaults if the service has none', { json: {} }, calibrate({})],
  ['defaults after a refusal', { status: 403, json: { pref: { city: 'Hel' } } }, calibrate({})],
])('restores the calibration from the service on a new device: %s', async (_, reply, expected) => {
  replies[PREFERENCES] = reply
  signIn(7)
  renderHook(useRestoredCalibration)
  await wait(0)
  expect(applied()).toEqual(expected)
  // Finding nothing, or being refused, also counts as restored. Only a lost connection leaves this
  // open, as the next test shows.
  expect(useRadarStore.getState().isRestored).toBe(true)
})

test('keeps trying to restore the calibration after a start without a connection', async () => {
  delete replies[PREFERENCES]
  signIn(7)
  renderHook(useRestoredCalibration)
  await wait(60_000)
  expect(useRadarStore.getState().isRestored).toBe(false)
  replies[PREFERENCES] = { json: { pref: { city: 'Hel' } } }
  // After a minute offline, the next attempt must still come within ten seconds.
  await wait(10_000)
  expect(applied().filters.city).toBe('Hel')
})

test('ignores a calibration that arrives after another user has signed in', async () => {
  let answer = (_: Reply) => {}
  replies[PREFERENCES] = new Promise(resolve => (answer = resolve))
  signIn(7)
  renderHook(useRestoredCalibration)
  await wait(0)
  signIn(8)
  await commit(calibrate({ city: 'Sopot' }))
  // This answers the request made for user 7, after user 8 has committed Sopot. Hel must not
  // replace it.
  answer({ json: { pref: { city: 'Hel' } } })
  await wait(0)
  expect(applied().filters.city).toBe('Sopot')
})
