import { httpStandIn, type Reply } from '@/platform/http/standIn'

import { refreshAdminAttentionBadgeCounts } from '@/features/admin'
import { useOpenHouseLiveStore } from '@/features/events'
import { useProfileTabBadgeStore, useUnreadBadgeStore } from './badges'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'

const pending = () => useProfileTabBadgeStore.getState().profilePendingCount

beforeEach(() => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 3 }) }))
afterEach(() => useAuthStore.setState({ token: null, user: null }))

test('counters take whole numbers and tell only of changes', () => {
  const { setUnreadDealCount } = useUnreadBadgeStore.getState()
  const told: number[] = []
  const stop = useUnreadBadgeStore.subscribe(state => told.push(state.unreadDealCount))
  for (const value of ['3.6', 4, -2, 'many', undefined, 7]) setUnreadDealCount(value)
  stop()
  expect(told).toEqual([4, 0, 7])
})

test('counts of one user are not shown to the next', () => {
  useUnreadBadgeStore.getState().setUnreadContactCount(5)
  useOpenHouseLiveStore.getState().addReservedEventId(5)
  useAuthStore.setState({ token: 'other', user: normalizeUser({ id: 4 }) })
  expect(useUnreadBadgeStore.getState().unreadContactCount).toBe(0)
  expect(useOpenHouseLiveStore.getState().reservedEventIds).toEqual([])
})

describe("an administrator's badge", () => {
  const answers: Record<string, Reply> = {
    offers: { json: { data: [1, 2, 3] } },
    'legal-verification': 'offline',
    reports: { json: { counts: { pending: 2 } } },
  }
  const answer = (changes: Record<string, Reply> = {}) => {
    httpStandIn.answer = ({ url }) => ({ ...answers, ...changes })[new URL(url).pathname.split('/').pop() ?? ''] ?? {}
  }

  test('sums up what could be read', async () => {
    answer()
    expect(await refreshAdminAttentionBadgeCounts(' token ')).toBe(5)
    expect(pending()).toBe(5)
    answer({ offers: { status: 403, json: { offers: [1] } }, 'legal-verification': { json: { items: [1] } } })
    expect(await refreshAdminAttentionBadgeCounts('token')).toBe(3)
  })

  test('stays empty for somebody who has left, without a call', async () => {
    answer()
    const counting = refreshAdminAttentionBadgeCounts('token')
    useAuthStore.setState({ token: null, user: null })
    await counting
    expect(pending()).toBe(0)
    httpStandIn.requests = []
    expect(await refreshAdminAttentionBadgeCounts(' ')).toBe(0)
    expect(httpStandIn.requests).toEqual([])
  })
})
