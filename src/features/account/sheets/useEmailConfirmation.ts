import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

export const MIN_CODE_LENGTH = 4

/** Confirms the present address with a code that is mailed to it. */
export function useEmailConfirmation(email: string, onClose: () => void) {
  const [code, setCode] = useState('')

  const sending = useTask(async () => {
    haptic('medium')
    const result = await useAuthStore.getState().sendCurrentEmailVerification()
    if (result.ok) {
      haptic('success')
      const text = `Wysłaliśmy 6-cyfrowy kod na ${email}. Sprawdź skrzynkę (także spam).`
      return void showDialog({ title: 'Kod wysłany', text })
    }
    if (result.alreadyVerified) {
      haptic('success')
      return void showDialog({ title: 'Adres potwierdzony', text: 'Twój e-mail jest już zweryfikowany.' })
    }
    void showDialog({ title: 'Weryfikacja e-mail', text: result.error || 'Nie udało się wysłać kodu.' })
  })

  const confirming = useTask(async isCurrent => {
    if (code.trim().length < MIN_CODE_LENGTH) {
      return void showDialog({ title: 'Weryfikacja', text: 'Wpisz kod z wiadomości.' })
    }
    haptic('medium')
    const { confirmCurrentEmailVerification, refreshUser } = useAuthStore.getState()
    const result = await confirmCurrentEmailVerification(code.trim())
    if (!result.ok) {
      const text = result.error || 'Nieprawidłowy kod lub błąd serwera.'
      return void showDialog({ title: 'Weryfikacja e-mail', text })
    }
    await refreshUser()
    haptic('success')
    void showDialog({ title: 'E-mail potwierdzony', text: 'Adres został zweryfikowany.' })
    if (isCurrent()) onClose()
  })

  return { code, setCode, sending, confirming }
}
