import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { isSameUser, useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { tell } from '../tell'
import { changeAccount } from './changeAccount'

export const MIN_CODE_LENGTH = 4

/** What the session store says about a failure. */
export const tellEmailFailure = (error: string) =>
  void showDialog({ title: t('account.email.failedTitle'), text: error })

/** Confirms the present address with a code that is mailed to it. */
export function useEmailConfirmation(email: string, onClose: () => void) {
  const [code, setCode] = useState('')

  const sending = useTask(async () => {
    haptic('medium')
    const { user, sendCurrentEmailVerification } = useAuthStore.getState()
    const result = await sendCurrentEmailVerification()
    if (!isSameUser(user?.id)) return
    if (!result.ok && !result.alreadyVerified) return tellEmailFailure(result.error)
    haptic('success')
    if (result.ok) tell('account.email.sentTitle', 'account.email.sent', { email })
    else tell('account.email.alreadyConfirmedTitle', 'account.email.alreadyConfirmedBody')
  })

  const confirming = useTask(async isCurrent => {
    if (code.trim().length < MIN_CODE_LENGTH) return tell('account.email.incompleteTitle', 'account.email.needsCode')
    haptic('medium')
    const isConfirmed = await changeAccount('account.email.failedTitle', ({ confirmCurrentEmailVerification }) =>
      confirmCurrentEmailVerification(code.trim()),
    )
    if (!isConfirmed) return
    tell('account.email.confirmedTitle', 'account.email.confirmed')
    if (isCurrent()) onClose()
  })

  return { code, setCode, sending, confirming }
}
