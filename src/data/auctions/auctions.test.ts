/*
 * Checks two answers to unreliable connections: estimating the server's clock from responses that
 * arrive late, and deciding whether a bid went through when its response never came. Both run
 * against faked service responses, the first also on fake timers.
 */
import { useAuthStore } from '@/core/session'
import { type Reply } from '@/platform/http/fake'
import { fakeResponses, requestBodies } from '@/testing/renderScreen'

import { checkEvent } from '../events'
import { placeAuctionBid } from './mutations'
import { auctions } from './queries'
import { serverTime } from './serverClock'

const HOUR = 3_600_000

test('serverTime follows the clock of the service, even after slow responses', async () => {
  jest.useFakeTimers()
  /** The app's estimate, in ms, of how far the server clock is ahead after a response that took `wayMs`. */
  const leadAfter = async (ahead: number, wayMs: number) => {
    const event = { id: 1, offerId: 2, status: 'LIVE', timeRemainingMs: HOUR }
    // The end minus the remaining time gives the server's clock at the moment of sending: the
    // device's time plus `ahead`.
    const effectiveEndsAt = new Date(Date.now() + ahead + HOUR).toISOString()
    const reply = new Promise<Reply>(resolve =>
      setTimeout(() => resolve({ json: { event: { ...event, effectiveEndsAt } } }), wayMs),
    )
    fakeResponses({ '/api/mobile/v1/auction/events/1': reply })
    // Not awaited yet: the response arrives only once the fake timers are advanced below.
    const loading = checkEvent({ ...auctions, path: '/events/1' }, () => true)(null)
    await jest.advanceTimersByTimeAsync(wayMs)
    await loading
    return serverTime() - Date.now()
  }
  expect(await leadAfter(0, 8000)).toBe(0)
  expect(await leadAfter(5 * 60_000, 100)).toBe(5 * 60_000 - 100)
  // The calls build on each other. Taken alone, this response suggests a lead of 300,000 - 8,000 =
  // 292,000 ms, but its long way can explain the gap, so the earlier 299,900 stays.
  expect(await leadAfter(5 * 60_000, 8000)).toBe(5 * 60_000 - 100)
  expect(await leadAfter(0, 0)).toBe(0)
  jest.useRealTimers()
})

test('a bid whose response was lost counts as placed only if the auction lists it', async () => {
  useAuthStore.setState({ token: 'token-4', user: { id: 4 } as never })
  const event = { id: 7, offerId: 2, status: 'LIVE', recentBids: [{ id: 1, amount: 300_000, isMine: true }] }
  const path = '/api/mobile/v1/auction/events/7'
  // Sending a bid times out, while the auction itself can still be read. It lists an own bid of
  // 300,000 and none of 310,000, so only the first call succeeds.
  fakeResponses({ [path]: { json: { success: true, event } }, [`${path}/bids`]: 'timeout' })
  expect(await placeAuctionBid(7, 300_000)).toMatchObject({ ok: true, value: { id: 7 } })
  expect(await placeAuctionBid(7, 310_000)).toMatchObject({ ok: false, kind: 'timeout' })
  // Each bid is sent exactly once: a lost response leads to a look at the auction, not to a second
  // bid.
  expect(requestBodies(`${path}/bids`)).toEqual([{ amount: 300_000 }, { amount: 310_000 }])
})
