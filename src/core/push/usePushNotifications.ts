/*
 * Ties push registration to the life of a component. A closure for each normalized token remembers
 * whether the service has accepted, and the app-state listener and `askForPermission` share it, so
 * a success through the dialog also ends the repeated attempts.
 */
import { useCallback, useEffect, useMemo } from 'react'

import { appState } from '@/platform/appState'

import { normalizeToken } from '../session/token'
import { registerPushNotifications } from './registration'
import { waitForPushSignOut } from './signOut'

/** Registers the device: at once, then each time the app becomes active, until the service has accepted. */
export function usePushNotifications(authToken: string | null): { askForPermission: () => Promise<boolean> } {
  const token = normalizeToken(authToken)
  const register = useMemo(() => makeRegistration(token), [token])

  // Needed when nobody is signed in: without a token, `registerPushNotifications` returns before
  // it waits for this.
  useEffect(() => void waitForPushSignOut(), [])
  useEffect(() => {
    void register()
    return appState.onChange(status => {
      if (status === 'active') void register()
    })
  }, [register])

  return { askForPermission: useCallback(() => register(true), [register]) }
}

function makeRegistration(token: string | null) {
  let isRegistered = false
  return async (showPrompt = false) => {
    // False here means that nothing was sent, not that the device is unregistered.
    if (isRegistered && !showPrompt) return false
    const isAccepted = await registerPushNotifications(token, { showPrompt })
    // A later failed prompt doesn't undo an earlier success.
    isRegistered ||= isAccepted
    return isAccepted
  }
}
