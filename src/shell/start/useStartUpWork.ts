import { useEffect } from 'react'

import { dismissDialog } from '@/core/dialog'
import { navigate } from '@/core/navigation'
import { usePushNotifications } from '@/core/push'
import { connectQueriesToAppState } from '@/core/query'
import { syncAcrossTabs, onUserChange, RADAR_ACTIVE_KEY, useAuthStore } from '@/core/session'
import { bootstrapFxRateRefresh } from '@/data/money'
import { syncRadarActivity, stopRadarLiveActivity } from '@/features/radar'
import { appState } from '@/platform/appState'
import { storage } from '@/platform/storage'

/** What starts with the app, under the splash, and belongs to no page. */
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
        if (status === 'active') void agreeOnRadar()
      }),
    [],
  )
}

/** The next user would answer the open dialog of the last one, and read on in the open chat. */
const leavePagesOfLastUser = () =>
  onUserChange((_userId, lastUserId) => {
    if (lastUserId === null) return
    dismissDialog()
    // After all listeners: until they have run, an editor would ask about unsaved changes.
    setTimeout(() => navigate('MainTabs'))
  })

/** Switches the radar on again if it was, else takes its sticky notification away. */
async function agreeOnRadar() {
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
