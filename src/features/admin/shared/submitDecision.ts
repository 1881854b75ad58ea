import { type Result } from '@/core/api'
import { requestIdempotent, userQueryCache } from '@/core/query'
import { haptic } from '@/platform/haptics'

import { refetchAdminQueues } from '../queues'

type Decision = { method: 'POST' | 'PATCH' | 'DELETE'; body: object }

export async function sendDecision(path: string, { method, body }: Decision): Promise<Result> {
  const answer = await requestIdempotent(path, { method, body, hasRetries: true, timeoutMs: 15_000 })
  // What is gone already needs no deletion.
  return method === 'DELETE' && !answer.ok && answer.status === 404 ? { ok: true, value: null } : answer
}

/** A decision that takes its row off a list. Done once the lists with this key show what became of it. */
export async function submitDecision(key: string, send: () => Promise<Result>): Promise<Result> {
  const answer = await send()
  if (answer.ok) haptic('success')
  refetchAdminQueues()
  const renewed = userQueryCache(key).invalidate()
  // Refused, it may have been decided by somebody else. Why is told at once.
  if (answer.ok) await renewed
  return answer
}
