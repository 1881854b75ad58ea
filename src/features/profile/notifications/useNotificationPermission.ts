import { useEffect, useState } from 'react'

import { t } from '@/core/i18n'
import { appState } from '@/platform/appState'
import { haptic } from '@/platform/haptics'
import { links } from '@/platform/links'
import { type NotificationPermission, notifications } from '@/platform/notifications'
import { showDialog } from '@/ui'

/** The system's answer, read anew at every opening and whenever the user comes back from the settings. */
export function useNotificationPermission(isWatched: boolean) {
  const [permission, setPermission] = useState<NotificationPermission | null>(null)

  useEffect(() => {
    if (!isWatched) return
    let isCurrent = true
    const look = async () => {
      const answer = await notifications.readPermission().catch(() => null)
      if (isCurrent) setPermission(answer)
    }
    void look()
    const stop = appState.onChange(status => {
      if (status === 'active') void look()
    })
    return () => {
      isCurrent = false
      stop()
    }
  }, [isWatched])

  const change = async (isWanted: boolean) => {
    if (!isWanted) return leadToSettings()
    haptic('medium')
    const present = await notifications.readPermission().catch(() => null)
    if (present === 'denied') return leadToSettings()
    setPermission(await notifications.requestPermission().catch(() => null))
  }
  return { permission, change }
}

/** The app can't take a permission back, nor ask again after a refusal. */
const leadToSettings = () =>
  void showDialog({
    title: t('profile.notifications.systemAlertTitle'),
    text: t('profile.notifications.systemAlertBody'),
    buttons: [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('profile.notifications.settings'), onPress: () => void links.openAppSettings() },
    ],
  })
