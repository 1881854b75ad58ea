import { links } from '@/platform/links'

import { showDialog } from './dialog'
import { t } from './i18n'

/**
 * For permissions that the user has refused, because the system doesn't ask twice. Says what to allow, with a button
 * that opens the app's settings if the device has them.
 */
export function promptForSettings(title: string, text: string, button = t('common.settings')): void {
  const settings = { text: button, onPress: () => void links.openAppSettings() }
  const buttons = [{ text: t('common.cancel'), style: 'cancel' as const }, settings]
  void showDialog({ title, text, buttons: links.hasAppSettings ? buttons : undefined })
}
