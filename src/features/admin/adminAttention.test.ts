import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { useProfileTabBadgeStore } from '@/data/counters'
import { httpStandIn, type Reply } from '@/platform/http/standIn'

import { refreshAdminAttentionBadgeCounts } from './adminAttention'

const pending = () => useProfileTabBadgeStore.getState().profilePendingCount

beforeEach(() => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 3 }) }))
afterEach(() => useAuthStore.setState({ token: null, user: null }))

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
