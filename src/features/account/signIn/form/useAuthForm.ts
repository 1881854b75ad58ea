import { useEffect, useState } from 'react'

import { formatNationalAsYouType, getDeviceRegionCountry, usePhoneRules } from '@/core/phone'
import { haptic } from '@/platform/haptics'

import { useAvailability } from '../../useAvailability'
import { type AuthForm, type AuthMode, isWorthChecking } from './registration'

const emptyForm = (): AuthForm => ({
  role: 'PRIVATE',
  firstName: '',
  lastName: '',
  agencyName: '',
  country: getDeviceRegionCountry(),
  phone: '',
  email: '',
  password: '',
  hasConsent: false,
})

const liveCheck = {
  pauseMs: 600,
  onResult: (result: 'available' | 'taken') => haptic(result === 'taken' ? 'warning' : 'light'),
}

export type AuthFormState = ReturnType<typeof useAuthForm>

/** The form of the sign-in screen, with live checks of whether a new account's email and phone are free. */
export function useAuthForm(authIntent?: AuthMode, prefillEmail = '') {
  const [mode, setMode] = useState(authIntent ?? 'login')
  const [form, setForm] = useState(emptyForm)
  const isNew = mode === 'register'
  const phoneRules = usePhoneRules(isNew)

  const change = (changes: Partial<AuthForm>) =>
    setForm(before => {
      const after = { ...before, ...changes }
      return { ...after, phone: formatNationalAsYouType(after.phone) }
    })

  useEffect(() => {
    if (authIntent) setMode(authIntent)
  }, [authIntent])
  useEffect(() => {
    const email = prefillEmail.trim()
    if (email) setForm(before => ({ ...before, email }))
  }, [prefillEmail])

  return {
    mode,
    setMode,
    form,
    change,
    availability: {
      email: useAvailability('email', isNew && isWorthChecking(form.email) ? form.email : null, liveCheck),
      phone: useAvailability(
        'phone',
        phoneRules && isNew ? phoneRules.buildE164FromNational(form.country, form.phone) : null,
        liveCheck,
      ),
    },
  }
}
