import { type Result } from '@/core/api'
import { requestIdempotent, userQueryCache } from '@/core/query'
import { haptic } from '@/platform/haptics'

import { refetchAdminQueues } from '../queues'

type Decision = { method: 'POST' | 'PATCH' | 'DELETE'; body: object }

export async function sendDecision(path: string, { method, body }: Decision): Promise<Result> {
  const answer = await requestIdempotent(path, { method, body, hasRetries: true, timeoutMs: 15_000 })
  // An item that is already gone counts as deleted.
  return method === 'DELETE' && !answer.ok && answer.status === 404 ? { ok: true, value: null } : answer
}

/**
 * Sends a decision that takes its row off a list. After a success, resolves once the lists under `key` are refetched.
 */
export async function submitDecision(key: string, send: () => Promise<Result>): Promise<Result> {
  const answer = await send()
  if (answer.ok) haptic('success')
  refetchAdminQueues()
  const renewed = userQueryCache(key).invalidate()
  // Another administrator may have caused a rejection, so the lists are refetched, but the error shows at once.
  if (answer.ok) await renewed
  return answer
}
