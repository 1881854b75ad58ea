import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { navigate } from '@/core/navigation'
import {
  buildE164FromNational,
  formatNationalAsYouType,
  getDeviceRegionCountry,
  normalizePhoneE164,
  parseStoredPhoneToLine,
  type PhoneCountry,
} from '@/core/phone'
import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { useAvailability } from '../useAvailability'
import { type Candidacy } from './AvailabilityNote'

/** The sheet slides away before the next page comes. */
const NEXT_PAGE_DELAY_MS = 280

/** Saves a new number, and goes on to its confirmation by SMS. */
export function useEditPhone(user: User, onClose: () => void) {
  const [{ iso, digits }, setLine] = useState(() => {
    const { iso, nationalDigits } = parseStoredPhoneToLine(user.phone, getDeviceRegionCountry())
    return { iso, digits: formatNationalAsYouType(iso, nationalDigits) }
  })
  const write = (iso: PhoneCountry, text: string) => setLine({ iso, digits: formatNationalAsYouType(iso, text) })

  const number = buildE164FromNational(iso, digits)
  const isSame = number !== null && number === normalizePhoneE164(user.phone)
  const judgement = !digits ? 'idle' : !number ? 'invalid' : isSame ? 'same' : undefined
  const availability = useAvailability('phone', judgement ? null : number, { pauseMs: 500, isEager: true })
  const status: Candidacy = judgement ?? availability

  const { isBusy, run } = useTask(async isCurrent => {
    haptic('medium')
    if (!number) {
      return void showDialog({ title: 'Telefon', text: 'Wybierz kraj i wpisz pełny numer zgodny z formatem.' })
    }
    if (status === 'taken') {
      return void showDialog({ title: 'Numer zajęty', text: 'Wybierz inny numer lub skontaktuj się z pomocą.' })
    }
    if (status === 'loading') {
      const text = 'Trwa sprawdzanie dostępności numeru. Spróbuj za sekundę.'
      return void showDialog({ title: 'Chwila…', text })
    }
    if (!isSame) {
      const { updateProfileBasics, refreshUser } = useAuthStore.getState()
      const result = await updateProfileBasics({ phone: number })
      if (!result.ok) {
        return void showDialog({ title: 'Nie udało się zapisać', text: result.error || 'Spróbuj ponownie.' })
      }
      await refreshUser()
    }
    haptic('success')
    if (!isCurrent()) return
    onClose()
    setTimeout(() => navigate('SmsVerification'), NEXT_PAGE_DELAY_MS)
  })

  return {
    iso,
    digits,
    status,
    setCountry: (country: PhoneCountry) => write(country, digits),
    setDigits: (text: string) => write(iso, text),
    isSaving: isBusy,
    save: run,
  }
}
