import { focusManager, type Query, QueryClient } from '@tanstack/react-query'

import { appState } from '@/platform/appState'

import { type Failure } from '../api'
import { onUserChange, useAuthStore } from '../session'

declare module '@tanstack/react-query' {
  interface Register {
    defaultError: Failure
  }
}

/** Holds every answer of the service once for all screens. When to ask again, each query says itself. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: 0,
      gcTime: Infinity,
      retry: false,
      networkMode: 'always',
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
    },
  },
})

/** Private answers have the user's id in their key, so that nobody ever sees those of somebody else. */
export const userKey = (userId: number, ...key: readonly unknown[]) => ['user', userId, ...key] as const

onUserChange(() => queryClient.removeQueries({ queryKey: ['user'] }))

// Whoever signs in again on the spot finds what was refused meanwhile.
useAuthStore.subscribe(({ user, token }, before) => {
  if (token === before.token || !user || user.id !== before.user?.id) return
  void queryClient.refetchQueries({ type: 'active', stale: true })
})

/** What is younger needn't be read again when the app comes back: the system's own questions take it away for moments. */
const FRESH_MS = 10_000

/**
 * Polling pauses while the app is in the background, and when it comes back, what is on the screen is read anew: a home
 * may have been sold meanwhile. Gives the way to stop.
 */
export function connectQueriesToAppState(): () => void {
  const follow = () => focusManager.setFocused(appState.current() === 'active')
  follow()
  return appState.onChange(status => {
    follow()
    if (status !== 'active') return
    const isOld = ({ state }: Query) => Date.now() - state.dataUpdatedAt > FRESH_MS
    void queryClient.refetchQueries({ type: 'active', stale: true, predicate: isOld }, { cancelRefetch: false })
  })
}
