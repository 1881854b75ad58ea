import { useAuthStore } from '@/core/session'
import { type Reply } from '@/platform/http/standIn'
import { sentTo, serve } from '@/testing/screens'

import {
  auctionCanBid,
  auctionCountdownMs,
  auctionHasStarted,
  defaultAuctionEndIso,
  defaultAuctionStartIso,
  formatAuctionCountdown,
} from './auctionTime'
import { placeAuctionBid } from './changes'
import { loadAuction } from './queries'
import { serviceTime } from './serviceClock'

const HOUR = 3_600_000
const START = Date.parse('2026-05-01T10:00:00Z')
const END = START + HOUR
const MINUTE_EARLY = START - 60_000

test.each([
  ['before its start', { status: 'SCHEDULED' }, MINUTE_EARLY, { started: false, bids: false, left: 60_000 }],
  [
    'when only the clock has brought the start',
    { status: 'SCHEDULED' },
    START,
    { started: true, bids: true, left: HOUR },
  ],
  ['whose start can’t be read', { status: 'SCHEDULED', startsAt: 0 }, START, { started: false, bids: false, left: 0 }],
  ['that runs, whatever its start', { status: 'LIVE', startsAt: 0 }, START, { started: true, bids: true, left: HOUR }],
  ['of the reader himself', { status: 'LIVE', isHost: true }, START, { started: true, bids: false, left: HOUR }],
  ['past its end', { status: 'LIVE' }, END, { started: true, bids: false, left: 0 }],
  ['that was cancelled', { status: 'CANCELLED' }, START, { started: false, bids: false, left: 0 }],
] as const)('an auction %s', (_, fields, now, { started, bids, left }) => {
  const auction = { startsAt: START, endsAt: END, isHost: false, ...fields }
  expect([auctionHasStarted(auction, now), auctionCanBid(auction, now)]).toEqual([started, bids])
  expect(auctionCountdownMs(auction, now)).toBe(left)
})

test('countdowns and the times of a new auction', () => {
  expect([0, 999, HOUR, 25 * HOUR + 61_000].map(formatAuctionCountdown)).toEqual([
    '00:00:00',
    '00:00:00',
    '01:00:00',
    '1d 01:01:01',
  ])
  jest.useFakeTimers({ now: new Date(2026, 0, 30, 23, 30) })
  expect([defaultAuctionStartIso(), defaultAuctionEndIso()].map(time => new Date(time))).toEqual([
    new Date(2026, 0, 31, 1),
    new Date(2026, 1, 2, 20),
  ])
  jest.useRealTimers()
})

test('the answers of the service set the clock, also slow ones: nobody sees more time than is left', async () => {
  jest.useFakeTimers({ now: START })
  /** How far the service is ahead, as the app sees it after an answer that took so long on its way here. */
  const leadAfter = async (ahead: number, wayMs: number) => {
    const event = { id: 1, offerId: 2, status: 'LIVE', timeRemainingMs: HOUR }
    const effectiveEndsAt = new Date(Date.now() + ahead + HOUR).toISOString()
    const reply = new Promise<Reply>(resolve =>
      setTimeout(() => resolve({ json: { event: { ...event, effectiveEndsAt } } }), wayMs),
    )
    serve({ '/api/mobile/v1/auction/events/1': reply })
    const loading = loadAuction('/events/1', { token: null })
    await jest.advanceTimersByTimeAsync(wayMs)
    await loading
    return serviceTime() - Date.now()
  }
  expect(await leadAfter(0, 8000)).toBe(0)
  expect(await leadAfter(5 * 60_000, 100)).toBe(5 * 60_000 - 100)
  expect(await leadAfter(5 * 60_000, 8000)).toBe(5 * 60_000 - 100)
  expect(await leadAfter(0, 0)).toBe(0)
  jest.useRealTimers()
})

test('a bid whose answer got lost may have counted', async () => {
  useAuthStore.setState({ token: 'token-4', user: { id: 4 } as never })
  const event = { id: 7, offerId: 2, status: 'LIVE', recentBids: [{ id: 1, amount: 300_000, isMine: true }] }
  const path = '/api/mobile/v1/auction/events/7'
  serve({ [path]: { json: { success: true, event } }, [`${path}/bids`]: 'timeout' })
  expect(await placeAuctionBid(7, 300_000)).toMatchObject({ ok: true, value: { id: 7 } })
  expect(await placeAuctionBid(7, 310_000)).toMatchObject({ ok: false, kind: 'timeout' })
  expect(sentTo(`${path}/bids`)).toEqual([{ amount: 300_000 }, { amount: 310_000 }])
})
