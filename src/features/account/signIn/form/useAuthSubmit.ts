import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { loadPhoneRules } from '@/core/phone'
import { createUserCheck, useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { showDialog, withHaptic } from '@/ui'

import { showNotice } from '../../showNotice'
import { checkRegistration } from './registration'
import { type AuthFormState } from './useAuthForm'

/** The main button: signs in, or makes an account and signs in to it. */
export function useAuthSubmit({ mode, setMode, form, availability }: AuthFormState) {
  const { t } = useI18n()
  const store = useAuthStore.getState

  const signIn = async () => {
    const hasUserChanged = createUserCheck()
    const isSignedIn = await store().login(form.email.trim().toLowerCase(), form.password)
    if (isSignedIn || hasUserChanged()) return
    void showDialog({ title: t('auth.loginErrorTitle'), text: store().error || t('auth.loginFailed') })
  }

  const createAccount = async () => {
    // A user who signs in meanwhile, such as in another browser tab, must neither see these messages nor be signed out.
    const hasUserChanged = createUserCheck()
    const phoneRules = await loadPhoneRules()
    if (!phoneRules) return showNotice('common.error', 'common.networkError')
    const number = phoneRules.buildE164FromNational(form.country, form.phone)
    const checked = checkRegistration(form, number, availability)
    if ('complaint' in checked) {
      const { title, text, hasBuzz } = checked.complaint
      if (hasBuzz) haptic('error')
      return showNotice(title, text)
    }
    const { email, password, firstName, lastName, role } = form
    const { register, login } = store()
    const agencyName = role === 'AGENT' ? form.agencyName.trim() : null
    const isRegistered = await register(email, password, firstName, lastName, checked.number, role, agencyName)
    if (hasUserChanged()) return
    if (!isRegistered) return void showDialog({ title: t('common.error'), text: store().error ?? undefined })
    if (await login(email, password, { registrationPhoneE164: checked.number })) return welcome()
    if (hasUserChanged()) return
    setMode('login')
    showNotice('common.success', 'auth.accountCreated')
  }

  /** The profile has replaced this screen by now. */
  const welcome = async () => {
    haptic('success')
    const hasUserChanged = createUserCheck()
    const { ok: isCodeSent } = await store().sendCurrentEmailVerification()
    if (hasUserChanged()) return
    void showDialog({
      title: t('auth.accountCreatedTitle'),
      text: isCodeSent ? t('auth.accountCreatedVerified', { email: form.email }) : t('auth.accountCreatedFallback'),
      buttons: [{ text: t('auth.understand') }],
    })
  }

  const { isBusy, run } = useTask(mode === 'login' ? signIn : createAccount)
  const submit = withHaptic('medium', () => void run())
  return { isBusy, submit }
}
