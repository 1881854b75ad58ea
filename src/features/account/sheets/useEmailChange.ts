import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { useAvailability } from '../useAvailability'
import { type Candidacy } from './AvailabilityNote'
import { judgeNewEmail } from './emailRules'
import { MIN_CODE_LENGTH } from './useEmailConfirmation'

/** Replaces the address by a new one, confirmed with a code that is mailed there. */
export function useEmailChange(email: string, pendingEmail: string | null, onClose: () => void) {
  const [typed, setTyped] = useState(pendingEmail ?? '')
  const [code, setCode] = useState('')

  const address = typed.trim().toLowerCase()
  const judgement = judgeNewEmail(address, email)
  const availability = useAvailability('email', judgement ? null : address, { pauseMs: 500, isEager: true })
  const status: Candidacy = judgement ?? availability

  const requesting = useTask(async () => {
    haptic('selection')
    const result = await useAuthStore.getState().requestProfileEmailChange(address)
    if (!result.ok) {
      return void showDialog({ title: 'Weryfikacja e-mail', text: result.error || 'Nie udało się wysłać kodu.' })
    }
    haptic('success')
    void showDialog({
      title: 'Kod wysłany',
      text: 'Na nowy adres e-mail wysłano wiadomość z kodem. Wpisz kod poniżej i potwierdź.',
    })
  })

  const confirming = useTask(async isCurrent => {
    if (!address.includes('@') || code.trim().length < MIN_CODE_LENGTH) {
      return void showDialog({ title: 'Weryfikacja', text: 'Podaj nowy e-mail i kod z wiadomości.' })
    }
    haptic('medium')
    const { confirmProfileEmailChange, refreshUser } = useAuthStore.getState()
    const result = await confirmProfileEmailChange(address, code.trim())
    if (!result.ok) {
      const text = result.error || 'Nieprawidłowy kod lub błąd serwera.'
      return void showDialog({ title: 'Weryfikacja e-mail', text })
    }
    await refreshUser()
    haptic('success')
    void showDialog({ title: 'E-mail zmieniony', text: 'Adres został zaktualizowany po pomyślnej weryfikacji.' })
    if (isCurrent()) onClose()
  })

  return { typed, setTyped, code, setCode, status, requesting, confirming }
}
