import {
  auctionCanBid,
  auctionCountdownMs,
  auctionHasStarted,
  defaultAuctionEndIso,
  defaultAuctionStartIso,
  formatAuctionCountdown,
} from './auctionTime'

const HOUR = 3_600_000
const START = Date.parse('2026-05-01T10:00:00Z')
const END = START + HOUR
const MINUTE_EARLY = START - 60_000

test.each([
  ['before its start', { status: 'SCHEDULED' }, MINUTE_EARLY, { started: false, bids: false, left: 60_000 }],
  [
    'that is due to start, but still SCHEDULED',
    { status: 'SCHEDULED' },
    START,
    { started: true, bids: true, left: HOUR },
  ],
  ['with an invalid start', { status: 'SCHEDULED', startsAt: 0 }, START, { started: false, bids: false, left: 0 }],
  [
    'that is LIVE, even without a start',
    { status: 'LIVE', startsAt: 0 },
    START,
    { started: true, bids: true, left: HOUR },
  ],
  ['hosted by the user', { status: 'LIVE', isHost: true }, START, { started: true, bids: false, left: HOUR }],
  ['after its end', { status: 'LIVE' }, END, { started: true, bids: false, left: 0 }],
  ['that was cancelled', { status: 'CANCELLED' }, START, { started: false, bids: false, left: 0 }],
] as const)('derives state and countdown of an auction %s', (_, fields, now, { started, bids, left }) => {
  const auction = { startsAt: START, endsAt: END, isHost: false, ...fields }
  expect([auctionHasStarted(auction, now), auctionCanBid(auction, now)]).toEqual([started, bids])
  expect(auctionCountdownMs(auction, now)).toBe(left)
})

test('formats countdowns, and returns default times for a new auction', () => {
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
