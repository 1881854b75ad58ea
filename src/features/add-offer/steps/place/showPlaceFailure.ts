import { t } from '@/core/i18n'
import { promptForSettings } from '@/core/promptForSettings'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

type Failure = 'locationDenied' | 'locationFailed' | 'missingNumber' | 'addressNotFound' | 'districtNotFound'

export function showPlaceFailure(failure: Failure, params?: { district: string; city: string }) {
  haptic(failure === 'locationDenied' || failure === 'locationFailed' ? 'warning' : 'error')
  const title = t(`addOffer.step2.alerts.${failure}.title`)
  const text = t(`addOffer.step2.alerts.${failure}.message`, params)
  if (failure === 'locationDenied') promptForSettings(title, text)
  else void showDialog({ title, text })
}
