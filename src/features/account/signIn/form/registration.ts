import { type TextKey } from '@/core/i18n'
import { type PhoneCountry } from '@/core/phone'

import { type Availability } from '../../useAvailability'

export type AuthMode = 'login' | 'register'
export type Role = 'PRIVATE' | 'AGENT'

/** The typed values. They survive a change of the mode. */
export type AuthForm = {
  role: Role
  firstName: string
  lastName: string
  agencyName: string
  country: PhoneCountry
  /** Without the dial code. */
  phone: string
  email: string
  password: string
  hasConsent: boolean
}

/** Shorter texts are still being typed. */
export const isWorthChecking = (email: string) => email.length >= 5 && email.includes('@')

type Complaint = { title: TextKey; text: TextKey; hasBuzz?: true }

/** The number to register with, or the first problem of the form. */
export function checkRegistration(
  form: AuthForm,
  number: string | null,
  { email, phone }: Record<'email' | 'phone', Availability>,
): { number: string } | { complaint: Complaint } {
  const complain = (title: TextKey, text: TextKey, hasBuzz?: true) => ({ complaint: { title, text, hasBuzz } })

  if (!form.firstName || !form.lastName || !number) return complain('common.error', 'auth.fillBusinessCard')
  if (form.role === 'AGENT' && form.agencyName.trim().length < 2) {
    return complain('auth.agencyMissingTitle', 'auth.agencyMissingBody', true)
  }
  if (email === 'taken') return complain('common.error', 'auth.emailTaken')
  if (phone === 'taken') return complain('common.error', 'auth.phoneTaken')
  if (!form.hasConsent) return complain('auth.termsRequiredTitle', 'auth.termsRequired', true)
  return { number }
}
