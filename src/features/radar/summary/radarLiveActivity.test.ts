/*
 * Tests the sticky notification that sums up the radar: when it is posted, replaced or removed,
 * and which lines it has. Snapshots are built from the default filters plus changes, and the
 * results are read from the fake notifications. The posting rules depend on what was posted before
 * and on the clock, so the steps inside a test build on one another and can't be reordered.
 */
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeNotifications } from '@/platform/notifications/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from '../matching/filters'
import { stopRadarLiveActivity, syncRadarActivity, syncRadarLiveActivity } from './radarLiveActivity'
import { buildRadarLiveActivitySnapshot } from './snapshot'
import { formatRadarLiveActivityLines } from './summaryLines'

const STICKY = 'brontavi-radar-live-activity-sticky'
const area = { centerLat: 50, centerLng: 20, radiusKm: 2.5 }

const snapshot = (filters: Partial<RadarFilters> = {}, newMatchesCount = 0, mapBounds: typeof area | null = null) =>
  buildRadarLiveActivitySnapshot(
    { filters: { ...DEFAULT_RADAR_FILTERS, ...filters }, mapBounds },
    { activeMatchesCount: 5, newMatchesCount, unreadDealroomMessagesCount: 0 },
  )

const bodies = () => fakeNotifications.posted.map(({ content }) => content.body)

test('removes the summary when the radar is switched off, or a user whose radar is off signs in', async () => {
  const stop = syncRadarActivity()
  // The first case starts with the radar on and switches it off. The second starts with it off and
  // no user, and then a user appears.
  for (const change of [{ isRadarActive: false }, { user: normalizeUser({ id: 7 }) }]) {
    fakeNotifications.posted = [STICKY, 'old', 'other'].map(identifier => ({
      identifier,
      content: { title: '', body: '' },
    }))
    // The id of an earlier summary is kept in storage, so both this notification and the one with
    // the fixed id must go, while 'other' stays.
    fakeStorage.values['@brontavi_radar_live_activity_notification_id'] = 'old'
    useAuthStore.setState({ isRadarActive: 'isRadarActive' in change, user: null })
    useAuthStore.setState(change)
    // The removal runs asynchronously in a listener that the test can't await, so this lets the
    // pending work finish first.
    await new Promise(resolve => setTimeout(resolve))
    expect(fakeNotifications.posted.map(({ identifier }) => identifier)).toEqual(['other'])
  }
  stop()
})

test('posts the summary after important changes or 45 seconds, but never while the radar is off', async () => {
  // The clock stands still until it is moved below, so no time passes between the first updates.
  const now = jest.spyOn(Date, 'now').mockReturnValue(1_000_000)
  useAuthStore.setState({ isRadarActive: true })
  await syncRadarLiveActivity(snapshot())
  const [first] = bodies()
  expect(fakeNotifications.posted).toMatchObject([{ identifier: STICKY, content: { isSticky: true, isSilent: true } }])

  // A price change alone waits for the next update, unless `force` is set.
  const cheaper = snapshot({ maxPrice: 750_000 })
  await syncRadarLiveActivity(cheaper)
  expect(bodies()).toEqual([first])
  await syncRadarLiveActivity(cheaper, { force: true })
  expect(bodies()).toEqual([expect.stringContaining('do 750 tys. zł')])
  // The count of new matches rises from 0 to 3, which is important enough to post at once without
  // `force`.
  await syncRadarLiveActivity(snapshot({}, 3))
  expect(bodies()).toEqual([expect.stringContaining('NOWE! 3')])
  // Exactly 45 000 ms after the last post, so the limit itself already counts. The next snapshot
  // has the same 3 new matches, and gets through because of the time.
  now.mockReturnValue(1_045_000)
  await syncRadarLiveActivity(snapshot({ maxPrice: 2_000_000 }, 3))
  expect(bodies()).toEqual([expect.stringContaining('do 2,0 mln zł')])

  // Switched off and on again right away.
  void syncRadarLiveActivity(snapshot())
  // The update above isn't awaited, yet its summary must not be left behind after the stop.
  await stopRadarLiveActivity()
  expect(bodies()).toEqual([])
  // The clock hasn't moved since the stop, so a summary posted after a removal doesn't wait for
  // the 45 seconds.
  await syncRadarLiveActivity(snapshot())
  expect(bodies()).toEqual([first])
  useAuthStore.setState({ isRadarActive: false })
  await stopRadarLiveActivity()
  await syncRadarLiveActivity(snapshot({}, 9))
  expect(bodies()).toEqual([])
  now.mockRestore()
})

test('neither posts nor removes the summary without the notification permission', async () => {
  useAuthStore.setState({ isRadarActive: true })
  await syncRadarLiveActivity(snapshot({}, 1))
  // The radar stays on and the count changes, so the missing permission is what leaves the old
  // summary in place.
  fakeNotifications.permission = 'denied'
  await syncRadarLiveActivity(snapshot({}, 2))
  expect(bodies()).toEqual([expect.stringContaining('NOWE! 1')])
})

// ' Wola' is trimmed and dropped as a duplicate, which leaves four districts: two are named and
// the rest become "+2". For the village, 'PL' is passed over as the place name but stays in the
// list of districts.
test.each<[string, Partial<RadarFilters>, typeof area | null, string[]]>([
  ['default calibration', {}, null, ['Sprzedaż · Warszawa 🇵🇱 Polska · próg 100%', 'Dowolny typ']],
  [
    'an area and requirements',
    {
      transactionType: 'RENT',
      propertyType: 'COMMERCIAL',
      maxPrice: 12_500,
      minArea: 40,
      minYear: 1990,
      requireGarden: true,
    },
    area,
    [
      'Wynajem · Warszawa 🇵🇱 Polska · próg 100%',
      'Lokal użytkowy · od 40 m² · do 12\u00a0500 zł',
      'Obszar mapy: 2,5 km',
      'Rok budowy: od 1990 r.',
      'Wymagania: ogród',
    ],
  ],
  [
    'districts, without the earlier map area',
    { calibrationMode: 'CITY', selectedDistricts: ['Wola', ' Wola', 'Ochota', 'Bemowo', 'Ursus'] },
    area,
    ['Sprzedaż · Warszawa 🇵🇱 Polska · próg 100%', 'Dowolny typ', 'Dzielnice: Wola, Ochota +2'],
  ],
  [
    'a village',
    { city: 'Reszta kraju', selectedDistricts: ['PL', 'Pcim'] },
    null,
    ['Sprzedaż · Pcim 🇵🇱 Polska · próg 100%', 'Dowolny typ', 'Dzielnice: PL, Pcim'],
  ],
  ['no place', { city: 'Reszta kraju' }, null, ['Sprzedaż · 🇵🇱 Polska · próg 100%', 'Dowolny typ']],
])('the summary describes %s', (_, filters, mapBounds, lines) => {
  expect(formatRadarLiveActivityLines(snapshot(filters, 0, mapBounds))).toEqual(lines)
})
