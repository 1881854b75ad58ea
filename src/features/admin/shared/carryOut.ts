import { type Result } from '@/core/api'
import { requestAsUser, userAnswer } from '@/core/query'
import { wait } from '@/core/wait'
import { haptic } from '@/platform/haptics'

import { renewAdminQueues } from '../queues'

type Decision = { method: 'POST' | 'PATCH' | 'DELETE'; body: object }

/** An answer may get lost. The service carries out a decision once, so it can be sent again. */
export async function sendDecision(path: string, { method, body }: Decision): Promise<Result> {
  const answer = await requestAsUser(path, { method, body, isPatient: true, timeoutMs: 15_000 })
  // What is gone already needs no deletion.
  return method === 'DELETE' && !answer.ok && answer.status === 404 ? { ok: true, value: null } : answer
}

const DOUBLE_TAP_MS = 500

/** A decision that takes its row off a list. Done once the lists with this key show what became of it. */
export async function carryOut(key: string, send: () => Promise<Result>): Promise<Result> {
  // The row below moves up: the second tap of a double tap would decide about that one.
  const tapping = wait(DOUBLE_TAP_MS)
  const answer = await send()
  if (answer.ok) {
    haptic('success')
    await tapping
  }
  renewAdminQueues()
  const renewed = userAnswer(key).renew()
  // Refused, it may have been decided by somebody else. Why is told at once.
  if (answer.ok) await renewed
  return answer
}
