import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'

import { useUnreadBadgeStore } from './badges'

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
  useAuthStore.setState({ token: 'other', user: normalizeUser({ id: 4 }) })
  expect(useUnreadBadgeStore.getState().unreadContactCount).toBe(0)
})
