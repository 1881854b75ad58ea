import { useEffect, useEffectEvent, useState } from 'react'

import { usePolling, useTask } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'

import { type Failure, sendSmsCode } from '../accountApi'
import { inSeconds, readSentCodes, saveSentCodes, waitForNextCode } from './sentCodes'

export const inWords = ({ error, message }: Failure, otherwise: string) =>
  error === 'offline' ? 'Brak połączenia z serwerem' : (message ?? otherwise)

/** Sends the first code by itself, and says in how many seconds the user may ask for another one. */
export function useSmsSending(showError: (text: string) => void) {
  const [sent, setSent] = useState({ count: 0, lastAt: 0 })
  const [now, setNow] = useState(() => inSeconds(Date.now()))
  const wait = waitForNextCode(sent, now)
  usePolling(() => setNow(inSeconds(Date.now())), { everyMs: 1000, enabled: Boolean(wait) })

  const { isBusy, run } = useTask(async (isCurrent, isAsked: boolean) => {
    const { user, token } = useAuthStore.getState()
    if (!user) return
    const before = await readSentCodes(user)
    if (!isCurrent()) return
    setSent(before)
    if (before.count > 0 && !isAsked) return

    showError('')
    const outcome = await sendSmsCode({ userId: user.id, token })
    // A code that was never sent must not use up the user's two.
    if (!outcome.ok) return showError(inWords(outcome, 'Nie udało się wysłać kodu.'))
    haptic('success')
    const after = { count: before.count + 1, lastAt: inSeconds(Date.now()) }
    setSent(after)
    setNow(after.lastAt)
    await saveSentCodes(user, after)
  })

  const start = useEffectEvent(() => void run(false))
  useEffect(() => start(), [])

  return { wait, isSending: isBusy, sendAnother: () => void run(true) }
}
