import { useEffect } from 'react'

import { usePushNotifications } from '@/core/push'
import { runQueriesWithApp } from '@/core/query'
import { followOtherWindows, RADAR_ACTIVE_KEY, useAuthStore } from '@/core/session'
import { bootstrapFxRateRefresh } from '@/data/money'
import { keepRadarActivityInStep, stopRadarLiveActivity } from '@/features/radar'
import { appState } from '@/platform/appState'
import { storage } from '@/platform/storage'

/** What starts with the app, under the splash, and belongs to no page. */
export function useStartUpWork() {
  usePushNotifications(useAuthStore(state => state.token))
  useEffect(bootstrapFxRateRefresh, [])
  useEffect(keepRadarActivityInStep, [])
  useEffect(runQueriesWithApp, [])
  useEffect(followOtherWindows, [])
  useEffect(
    () =>
      appState.onChange(status => {
        if (status === 'active') void agreeOnRadar()
      }),
    [],
  )
}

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
