import { useEffect } from 'react'

import { dismissDialog } from '@/core/dialog'
import { navigate } from '@/core/navigation'
import { usePushNotifications } from '@/core/push'
import { connectQueriesToAppState } from '@/core/query'
import { onUserChange, RADAR_ACTIVE_KEY, syncAcrossTabs, useAuthStore } from '@/core/session'
import { bootstrapFxRateRefresh } from '@/data/money'
import { stopRadarLiveActivity, syncRadarActivity } from '@/features/radar'
import { appState } from '@/platform/appState'
import { storage } from '@/platform/storage'

/** Work that starts with the app, during the splash, and belongs to no page. */
export function useStartUpWork() {
  usePushNotifications(useAuthStore(state => state.token))
  useEffect(bootstrapFxRateRefresh, [])
  useEffect(syncRadarActivity, [])
  useEffect(connectQueriesToAppState, [])
  useEffect(syncAcrossTabs, [])
  useEffect(leavePagesOfLastUser, [])
  useEffect(
    () =>
      appState.onChange(status => {
        if (status === 'active') void syncRadarState()
      }),
    [],
  )
}

/** Otherwise the next user could answer the last user's open dialog, and read the open chat. */
const leavePagesOfLastUser = () =>
  onUserChange((_userId, lastUserId) => {
    if (lastUserId === null) return
    dismissDialog()
    // After all other listeners, because editors ask about unsaved changes until theirs has run.
    setTimeout(() => navigate('MainTabs'))
  })

/** Turns the radar back on if it was saved as active. Otherwise removes its ongoing notification. */
async function syncRadarState() {
  const { user } = useAuthStore.getState()
  if (user) {
    const isSavedAsActive = (await storage.get(RADAR_ACTIVE_KEY)) === '1'
    const { user: present, isRadarActive, setRadarActive } = useAuthStore.getState()
    if (present?.id !== user.id) return
    if (isSavedAsActive && !isRadarActive) await setRadarActive(true)
    if (useAuthStore.getState().isRadarActive) return
  }
  await stopRadarLiveActivity()
}
