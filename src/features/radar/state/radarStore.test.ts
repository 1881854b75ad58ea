/*
 * Tests how the radar store tracks seen matches, and what it does on session changes. The tests
 * put JSON into a fake device storage, read it through the store's own actions, and check both the
 * state and what is written back. The session listeners that `radarStore` registers on import run
 * here too, so a change of the auth store is enough to change the radar store.
 */
import { useAuthStore } from '@/core/session'
import { fakeStorage } from '@/platform/storage/fake'

import { DEFAULT_RADAR_FILTERS } from '../matching/filters'
import { findNewMatches, useRadarStore } from './radarStore'

const KEY = '@brontavi_radar_seen_offer_ids'
const ids = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)
const radar = () => useRadarStore.getState()
const stored = () => JSON.parse(fakeStorage.values[KEY] ?? 'null')

// The store is a module-level singleton. Passing `true` replaces the state instead of merging, so
// `seenMatchIds` is null, or unread, again.
beforeEach(() => useRadarStore.setState(useRadarStore.getInitialState(), true))

test('matches count as new until seen; the last 500 seen ones are saved on the device', async () => {
  // Reading turns '500' into a number and drops 'x' and null, which leaves the 500 ids from 1 to
  // 500.
  fakeStorage.values[KEY] = JSON.stringify([...ids(1, 499), '500', 'x', null])
  useRadarStore.setState({ matchIds: [500, 501, 502, 503] })
  // Until the seen matches are read from the device, none count as new and none are overwritten.
  radar().markMatchesSeen()
  radar().pruneSeenMatches()
  expect(findNewMatches(radar())).toEqual([])

  await radar().restoreSeenMatches()
  expect(findNewMatches(radar())).toEqual([501, 502, 503])
  radar().markMatchesSeen()
  expect(findNewMatches(radar())).toEqual([])
  // The 500 ids read plus 3 new ones make 503, so the cut to 500 drops the oldest: 1, 2 and 3.
  expect(stored()).toEqual(ids(4, 503))
})

test('a seen match counts as new again if it stopped matching meanwhile', async () => {
  fakeStorage.values[KEY] = '[1,2,3]'
  await radar().restoreSeenMatches()
  // The calibration isn't restored yet.
  radar().pruneSeenMatches()
  // `matchIds` is still empty, so pruning at this point would have forgotten all three.
  expect(radar().seenMatchIds).toEqual([1, 2, 3])

  useRadarStore.setState({ matchIds: [3, 4], isRestored: true })
  radar().pruneSeenMatches()
  expect(stored()).toEqual([3])
  useRadarStore.setState({ matchIds: [1, 3] })
  expect(findNewMatches(radar())).toEqual([1])
})

test('a sign-out resets the calibration and the seen matches; a restored session keeps the seen ones', async () => {
  fakeStorage.values[KEY] = '[1,2]'
  const user = (id: number) => ({ user: { id } as never, token: `t${id}` })
  // Both listeners run on this one change: the reset for a new user first, then the switch. In the
  // other order the reset would undo the switch.
  useAuthStore.setState({ ...user(7), isRadarActive: true })
  expect(radar().applied.filters.pushNotifications).toBe(true)
  await radar().restoreSeenMatches()
  expect(radar().seenMatchIds).toEqual([1, 2])

  const filters = { ...DEFAULT_RADAR_FILTERS, city: 'Kraków', pushNotifications: true }
  const calibration = { filters, mapBounds: { centerLat: 50, centerLng: 20, radiusKm: 3 } }
  useRadarStore.setState({ applied: calibration, draft: calibration, isRestored: true, favoritesFilters: filters })
  useAuthStore.setState({ user: null, token: null, isRadarActive: false })
  expect(radar()).toMatchObject({
    applied: { filters: DEFAULT_RADAR_FILTERS, mapBounds: null },
    draft: null,
    isRestored: false,
    favoritesFilters: DEFAULT_RADAR_FILTERS,
    seenMatchIds: [],
  })
  expect(stored()).toEqual([])
})
