import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { type TextKey, useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { requestPasswordReset, resetPassword } from '../accountApi'

const MIN_CODE_LENGTH = 4
const MIN_PASSWORD_LENGTH = 6

/** Has a code mailed, then sets a new password with it. */
export function usePasswordReset(onClose: () => void) {
  const { t } = useI18n()
  const [step, setStep] = useState<'askForCode' | 'setPassword'>('askForCode')
  const [email, setEmail] = useState('')
  const [code, setCode] = useState('')
  const [password, setPassword] = useState('')

  const complain = (key: TextKey) => void showDialog({ title: t('common.error'), text: t(key) })

  const askForCode = useTask(async isCurrent => {
    if (!email.includes('@')) return complain('auth.invalidEmail')
    const outcome = await requestPasswordReset(email)
    if (!isCurrent()) return
    if (outcome.ok) {
      haptic('success')
      return setStep('setPassword')
    }
    if (outcome.error === 'offline') return complain('common.networkError')
    void showDialog({ title: t('common.error'), text: outcome.message ?? t('auth.userNotFound') })
  })

  const savePassword = useTask(async isCurrent => {
    if (code.length < MIN_CODE_LENGTH) return complain('auth.enterOtp')
    if (password.length < MIN_PASSWORD_LENGTH) return complain('auth.passwordMin6')
    const outcome = await resetPassword(email, code, password)
    if (!outcome.ok) return complain(outcome.error === 'offline' ? 'auth.resetFailed' : 'auth.invalidOtp')
    haptic('success')
    void showDialog({
      title: t('common.successTitle'),
      text: t('auth.passwordChanged'),
      buttons: [{ text: t('common.super'), onPress: isCurrent() ? onClose : undefined }],
    })
  })

  return { step, email, setEmail, code, setCode, password, setPassword, askForCode, savePassword }
}
