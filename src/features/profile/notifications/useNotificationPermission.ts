import { useEffect, useState } from 'react'

import { t } from '@/core/i18n'
import { promptForSettings } from '@/core/promptForSettings'
import { appState } from '@/platform/appState'
import { haptic } from '@/platform/haptics'
import { type NotificationPermission, notifications } from '@/platform/notifications'

/** The system's permission, read at every opening and when the user returns from the settings. */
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
    if (!isWanted) return explainSettings()
    haptic('medium')
    const answer = await notifications.requestPermission().catch(() => null)
    setPermission(answer)
    if (permission === 'denied' && answer === 'denied') explainSettings()
  }
  return { permission, change }
}

/** The app can't take a permission back, nor ask again after a refusal. */
const explainSettings = () =>
  promptForSettings(
    t('profile.notifications.systemAlertTitle'),
    t('profile.notifications.systemAlertBody'),
    t('profile.notifications.settings'),
  )
