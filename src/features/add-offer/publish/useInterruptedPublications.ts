import { useEffect } from 'react'

import { useOnReconnect } from '@/core/connectivity'
import { useAuthStore } from '@/core/session'
import { appState } from '@/platform/appState'

import { getPublications } from './publications'

/**
 * Withdraws the user's interrupted publications, because incomplete listings mustn't stay on the market. Runs at the
 * start, after a sign-in, after an outage and when the app returns to the foreground.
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
