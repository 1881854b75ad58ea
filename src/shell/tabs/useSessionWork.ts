import { useEffect, useState } from 'react'

import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'
import { firstDefined } from '@/core/values'
import { useBlockedUsers } from '@/data/blocks'
import { useProfileTabBadgeStore, useUnreadBadgeStore, useUnreadCount, useUnreadCounters } from '@/data/counters'
import { useFavoriteSync } from '@/data/favorites'
import { useInterruptedPublications } from '@/features/add-offer'
import { refetchAdminQueues, useAdminAttention } from '@/features/admin'
import { useLostVisits } from '@/features/deal-room'
import { useRadarWatch } from '@/features/radar'
import { appState } from '@/platform/appState'
import { notifications } from '@/platform/notifications'

/**
 * Background work for the signed-in user, whichever page is open. The stores clear their data themselves when the user
 * changes.
 */
export function useSessionWork() {
  useRadarWatch()
  useFavoriteSync()
  useBlockedUsers({ during: 'mounted' })
  useUnreadCounters()
  useLostVisits()
  useInterruptedPublications()
  const token = useAuthStore(state => state.token)
  const isAdmin = useAuthStore(({ user }) => isAdministrator(user))
  const unreadCount = useUnreadCount()

  const [isRestored, setIsRestored] = useState(false)
  useEffect(() => {
    void useAuthStore
      .getState()
      .restoreSession()
      .finally(() => setIsRestored(true))
  }, [])

  // While the app was in the background, the user's role may have changed.
  useEffect(
    () =>
      appState.onChange(status => {
        if (status === 'active') void useAuthStore.getState().refreshUser()
      }),
    [],
  )

  const waitingForAdmin = useAdminAttention()
  useEffect(() => useProfileTabBadgeStore.getState().setProfilePendingCount(waitingForAdmin), [waitingForAdmin])
  useEffect(() => (isAdmin ? watchAdminQueues() : undefined), [isAdmin])

  // A badge count of 0 also removes the notifications, so it has to wait until the unread messages are counted.
  const isCounted = useUnreadBadgeStore(state => state.isCounted)
  const isSure = unreadCount > 0 || (token ? isCounted : isRestored)
  useEffect(() => {
    if (isSure) notifications.setBadgeCount(token ? unreadCount : 0).catch(() => {})
  }, [isSure, token, unreadCount])
}

/** Refetches the moderation queues on pushes, and when the app returns to the foreground. */
function watchAdminQueues() {
  const stops = [
    notifications.onReceived(({ data }) => {
      const kind = firstDefined(data.kind, data.notificationType)
      if (String(kind).toLowerCase() === 'admin_attention') refetchAdminQueues()
    }),
    appState.onChange(status => {
      if (status === 'active') refetchAdminQueues()
    }),
  ]
  return () => stops.forEach(stop => stop())
}
