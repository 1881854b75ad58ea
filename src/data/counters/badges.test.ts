import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'

import { useUnreadBadgeStore } from './badges'

beforeEach(() => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 3 }) }))
afterEach(() => useAuthStore.setState({ token: null, user: null }))

test('rounds unread counts, reads invalid ones as 0 and notifies subscribers only of changes', () => {
  const { setUnreadDealCount } = useUnreadBadgeStore.getState()
  const told: number[] = []
  const stop = useUnreadBadgeStore.subscribe(state => told.push(state.unreadDealCount))
  for (const value of ['3.6', 4, -2, 'many', undefined, 7]) setUnreadDealCount(value)
  stop()
  expect(told).toEqual([4, 0, 7])
})

test('resets the unread counts when another user signs in', () => {
  useUnreadBadgeStore.getState().setUnreadContactCount(5)
  useAuthStore.setState({ token: 'other', user: normalizeUser({ id: 4 }) })
  expect(useUnreadBadgeStore.getState().unreadContactCount).toBe(0)
})
