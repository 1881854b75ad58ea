import { useState } from 'react'

import { isUnanswered } from '@/core/api'
import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { requestPasswordReset, resetPassword } from '../../accountApi'
import { showNotice } from '../../showNotice'

const MIN_CODE_LENGTH = 4
const MIN_PASSWORD_LENGTH = 6

/** Requests a code by email, then sets a new password with it. */
export function usePasswordReset(typedEmail: string, onClose: () => void) {
  const [step, setStep] = useState<'askForCode' | 'setPassword'>('askForCode')
  const [email, setEmail] = useState(typedEmail)
  const [code, setCode] = useState('')
  const [password, setPassword] = useState('')

  const askForCode = useTask(async isCurrent => {
    if (!email.includes('@')) return showNotice('common.error', 'auth.invalidEmail')
    const answer = await requestPasswordReset(email)
    if (!isCurrent()) return
    if (answer.ok) {
      haptic('success')
      return setStep('setPassword')
    }
    if (isUnanswered(answer)) return showNotice('common.error', 'common.networkError')
    void showDialog({ title: t('common.error'), text: answer.text ?? t('auth.userNotFound') })
  })

  const savePassword = useTask(async isCurrent => {
    if (code.length < MIN_CODE_LENGTH) return showNotice('common.error', 'auth.enterOtp')
    if (password.length < MIN_PASSWORD_LENGTH) return showNotice('common.error', 'auth.passwordMin6')
    const answer = await resetPassword(email, code, password)
    if (!answer.ok) {
      if (isUnanswered(answer)) return showNotice('common.error', 'auth.resetFailed')
      // After too many wrong codes the right one is refused, too. The service's text says what helps.
      const text = answer.status === 429 ? (answer.text ?? t('auth.refusals.limit')) : t('auth.invalidOtp')
      return void showDialog({ title: t('common.error'), text })
    }
    haptic('success')
    void showDialog({
      title: t('common.successTitle'),
      text: t('auth.passwordChanged'),
      buttons: [{ text: t('common.super'), onPress: isCurrent() ? onClose : undefined }],
    })
  })

  return { step, email, setEmail, code, setCode, password, setPassword, askForCode, savePassword }
}
