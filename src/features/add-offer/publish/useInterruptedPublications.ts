import { useEffect } from 'react'

import { useOnReconnect } from '@/core/connectivity'
import { useAuthStore } from '@/core/session'
import { appState } from '@/platform/appState'

import { getPublications } from './publications'

/**
 * What the user has begun to publish and what broke off, such as when the system ended the app, doesn't stay on the market
 * by halves: it is withdrawn at the start, after a sign-in, after an outage and when the user comes back.
 */
export function useInterruptedPublications() {
  const token = useAuthStore(state => state.token)
  useEffect(() => {
    if (!token) return
    void withdraw()
    return appState.onChange(status => {
      if (status === 'active') void withdraw()
    })
  }, [token])
  useOnReconnect(token !== null, () => void withdraw())
}

async function withdraw() {
  if (Object.keys(await getPublications()).length === 0) return
  const { withdrawInterrupted } = await import('./withdrawInterrupted')
  await withdrawInterrupted()
}
