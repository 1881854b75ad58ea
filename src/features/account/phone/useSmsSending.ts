import { useEffect, useEffectEvent, useState } from 'react'

import { type Failure, isUnanswered } from '@/core/api'
import { useTask } from '@/core/hooks'
import { t, type TextKey } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'

import { sendSmsCode } from '../accountApi'
import { inSeconds, readSentCodes, saveSentCodes } from './sentCodes'

export const smsFailureText = (failure: Failure, refused: TextKey) =>
  isUnanswered(failure) ? t('account.sms.offline') : (failure.text ?? t(refused))

/** Sends the first code by itself, and another one when asked. */
export function useSmsSending(showError: (text: string) => void) {
  const [sent, setSent] = useState({ count: 0, lastAt: 0 })

  const { isBusy, run } = useTask(async (isCurrent, isAsked: boolean) => {
    const { user, token } = useAuthStore.getState()
    if (!user) return
    const before = await readSentCodes(user)
    if (!isCurrent()) return
    setSent(before)
    if (before.count > 0 && !isAsked) return

    showError('')
    const answer = await sendSmsCode({ userId: user.id, token })
    // Codes that weren't sent don't count towards the user's two.
    if (!answer.ok) return showError(smsFailureText(answer, 'account.sms.notSent'))
    haptic('success')
    const after = { count: before.count + 1, lastAt: inSeconds(Date.now()) }
    setSent(after)
    await saveSentCodes(user, after)
  })

  const start = useEffectEvent(() => void run(false))
  useEffect(() => start(), [])

  return { sent, isSending: isBusy, sendAnother: () => void run(true) }
}
