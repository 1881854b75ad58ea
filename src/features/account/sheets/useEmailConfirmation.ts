/*
 * Holds the code and the two steps that verify the present address: mailing a code and confirming
 * it. The steps are separate tasks, so a code received earlier can be confirmed without requesting
 * another. The minimum length and the error dialog are shared with the hook that changes the
 * address.
 */
import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { isSameUser, useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { showNotice } from '../showNotice'
import { changeAccount } from './changeAccount'

/**
 * Compared with the trimmed text: " 123 " counts as 3 and is refused, "1234" passes.
 */
export const MIN_CODE_LENGTH = 4

/** `error` is the message of the session store. */
export const showEmailFailure = (error: string) =>
  void showDialog({ title: t('account.email.failedTitle'), text: error })

/** Confirms the present address with a code that is mailed to it. */
export function useEmailConfirmation(email: string, onClose: () => void) {
  const [code, setCode] = useState('')

  const sending = useTask(async () => {
    haptic('medium')
    const { user, sendCurrentEmailVerification } = useAuthStore.getState()
    const result = await sendCurrentEmailVerification()
    if (!isSameUser(user?.id)) return
    // An address that is already verified isn't treated as a failure; it gets its own notice
    // below.
    if (!result.ok && !result.alreadyVerified) return showEmailFailure(result.error)
    haptic('success')
    if (result.ok) showNotice('account.email.sentTitle', 'account.email.sent', { email })
    else showNotice('account.email.alreadyConfirmedTitle', 'account.email.alreadyConfirmedBody')
  })

  const confirming = useTask(async isCurrent => {
    if (code.trim().length < MIN_CODE_LENGTH)
      return showNotice('account.email.incompleteTitle', 'account.email.needsCode')
    haptic('medium')
    const isConfirmed = await changeAccount('account.email.failedTitle', ({ confirmCurrentEmailVerification }) =>
      confirmCurrentEmailVerification(code.trim()),
    )
    // A failure has already been reported by changeAccount, so nothing is added here.
    if (!isConfirmed) return
    showNotice('account.email.confirmedTitle', 'account.email.confirmed')
    if (isCurrent()) onClose()
  })

  return { code, setCode, sending, confirming }
}
