/*
 * Holds the form for a new email address and its two steps: requesting a code for the address,
 * then confirming both together. Local rules judge the typed address first, and the service is
 * asked only when they have no objection. The steps share the address and code as they stand when
 * each is run.
 */
import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { isSameUser, useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'

import { showNotice } from '../showNotice'
import { useAvailability } from '../useAvailability'
import { type Candidacy } from './AvailabilityNote'
import { changeAccount } from './changeAccount'
import { checkNewEmail } from './emailRules'
import { MIN_CODE_LENGTH, showEmailFailure } from './useEmailConfirmation'

/** Replaces the address by a new one, confirmed with a code that is mailed there. */
export function useEmailChange(email: string, pendingEmail: string | null, onClose: () => void) {
  // A waiting address is filled in, so its code can be entered after the sheet was closed and
  // reopened.
  const [typed, setTyped] = useState(pendingEmail ?? '')
  const [code, setCode] = useState('')

  const address = typed.trim().toLowerCase()
  const judgement = checkNewEmail(address, email)
  const availability = useAvailability('email', judgement ? null : address, { pauseMs: 500, isEager: true })
  const status: Candidacy = judgement ?? availability

  const requesting = useTask(async () => {
    haptic('selection')
    // Remembers who asked, so that the result isn't shown to somebody who signed in meanwhile.
    const { user, requestProfileEmailChange } = useAuthStore.getState()
    const result = await requestProfileEmailChange(address)
    if (!isSameUser(user?.id)) return
    if (!result.ok) return showEmailFailure(result.error)
    haptic('success')
    showNotice('account.email.sentTitle', 'account.email.sentToNew')
  })

  const confirming = useTask(async isCurrent => {
    // Availability isn't required here, so the code for a waiting address can be confirmed before
    // its check has ended.
    if (!address.includes('@') || code.trim().length < MIN_CODE_LENGTH) {
      return showNotice('account.email.incompleteTitle', 'account.email.needsBoth')
    }
    haptic('medium')
    const isChanged = await changeAccount('account.email.failedTitle', ({ confirmProfileEmailChange }) =>
      confirmProfileEmailChange(address, code.trim()),
    )
    if (!isChanged) return
    showNotice('account.email.changedTitle', 'account.email.changed')
    // The success notice appears in any case, but only a task that is still current may close the
    // sheet.
    if (isCurrent()) onClose()
  })

  return { typed, setTyped, code, setCode, status, requesting, confirming }
}
