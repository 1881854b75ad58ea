import { type Result } from '@/core/api'
import { userAnswer } from '@/core/query'
import { wait } from '@/core/wait'
import { haptic } from '@/platform/haptics'

import { renewAdminQueues } from '../queues'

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
