import { t } from '@/core/i18n'
import { leadToSettings } from '@/core/leadToSettings'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

type Failure = 'locationDenied' | 'locationFailed' | 'missingNumber' | 'addressNotFound' | 'districtNotFound'

export function sayFailure(failure: Failure, params?: { district: string; city: string }) {
  haptic(failure === 'locationDenied' || failure === 'locationFailed' ? 'warning' : 'error')
  const title = t(`addOffer.step2.alerts.${failure}.title`)
  const text = t(`addOffer.step2.alerts.${failure}.message`, params)
  if (failure === 'locationDenied') leadToSettings(title, text)
  else void showDialog({ title, text })
}
