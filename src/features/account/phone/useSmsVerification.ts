import { type RefObject, useState } from 'react'

import { isUnanswered } from '@/core/api'
import { useTask } from '@/core/hooks'
import { isSameUser, replaceUser, useAuthStore } from '@/core/session'
import { persistLocalPhoneVerified } from '@/core/user'
import { haptic } from '@/platform/haptics'
import { completeCode } from '@/ui'

import { verifySmsCode } from '../accountApi'
import { clearSentNumber } from './sentCodes'
import { smsFailureText, useSmsSending } from './useSmsSending'

const EMPTY = ['', '', '', '']

/** Checks the code from the text message as soon as it is complete. */
export function useSmsVerification(field: RefObject<{ focus: () => void } | null>, onVerified: () => void) {
  const [boxes, setBoxes] = useState(EMPTY)
  const [error, setError] = useState('')

  const sending = useSmsSending(setError)

  const { isBusy, run: verify } = useTask(async (isCurrent, code: string) => {
    const { user, token } = useAuthStore.getState()
    if (!user) return
    haptic('medium')
    setError('')
    const answer = await verifySmsCode({ userId: user.id, token }, code)
    if (!isSameUser(user.id)) return

    if (answer.ok) {
      haptic('success')
      await markPhoneVerified()
      return isCurrent() ? onVerified() : undefined
    }
    if (!isCurrent()) return
    haptic('error')
    setError(smsFailureText(answer, 'account.sms.wrongCode'))
    // The same code may be right once the connection is back.
    if (isUnanswered(answer)) return
    setBoxes(EMPTY)
    field.current?.focus()
  })

  const type = (typed: string[]) => {
    setBoxes(typed)
    setError('')
    const code = completeCode(typed)
    if (code) void verify(code)
  }

  const code = completeCode(boxes)
  return {
    boxes,
    type,
    error,
    isVerifying: isBusy,
    /** Missing while the code is incomplete. */
    verify: code === undefined ? undefined : () => void verify(code),
    ...sending,
  }
}

async function markPhoneVerified() {
  const { user } = useAuthStore.getState()
  if (!user) return
  await Promise.all([
    persistLocalPhoneVerified(user.id, true),
    clearSentNumber(user),
    replaceUser({ ...user, isVerified: true, isVerifiedPhone: true }),
  ])
}
