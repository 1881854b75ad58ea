import { links } from '@/platform/links'

import { showDialog } from './dialog'
import { t } from './i18n'

/**
 * For what the user has refused for good, since the system doesn't ask twice: says what to allow, and leads to the place
 * where the device has one.
 */
export function promptForSettings(title: string, text: string, button = t('common.settings')): void {
  const settings = { text: button, onPress: () => void links.openAppSettings() }
  const buttons = [{ text: t('common.cancel'), style: 'cancel' as const }, settings]
  void showDialog({ title, text, buttons: links.hasAppSettings ? buttons : undefined })
}
