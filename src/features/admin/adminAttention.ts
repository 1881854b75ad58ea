import { request } from '@/core/api'
import { asRecord, type JsonRecord } from '@/core/read'
import { isSameSession } from '@/core/session'
import { normalizeToken } from '@/core/session/token'
import { useProfileTabBadgeStore } from '@/data/counters'

const lengthOf = (...lists: unknown[]) => lists.find(Array.isArray)?.length ?? 0

const queues: { path: string; count: (answer: JsonRecord) => number }[] = [
  { path: 'offers?status=PENDING', count: ({ offers, data, items }) => lengthOf(offers, data, items) },
  { path: 'legal-verification?status=PENDING', count: ({ items }) => lengthOf(items) },
  { path: 'reports?status=PENDING&targetType=ALL', count: ({ counts }) => Number(asRecord(counts).pending) || 0 },
]

/** Counts what waits for an administrator, puts the sum on the profile tab and gives it. */
export async function refreshAdminAttentionBadgeCounts(authToken: string | null | undefined): Promise<number> {
  const token = normalizeToken(authToken)
  let sum = 0
  if (token) for (const { path, count } of queues) sum += count(await readQueue(path, token))
  if (isSameSession(token)) useProfileTabBadgeStore.getState().setProfilePendingCount(sum)
  return sum
}

/** A queue that can't be read counts as empty. */
async function readQueue(path: string, token: string) {
  const headers = { 'Cache-Control': 'no-cache' }
  const answer = await request(`/api/mobile/v1/admin/${path}`, { token, headers })
  return asRecord(answer.ok && answer.value)
}
