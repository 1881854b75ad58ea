import { focusManager, type Query, QueryClient } from '@tanstack/react-query'

import { appState } from '@/platform/appState'

import { type Failure } from '../api'
import { onUserChange, useAuthStore } from '../session'

declare module '@tanstack/react-query' {
  interface Register {
    defaultError: Failure
  }
}

/** Shared by all screens. Each query sets its own polling and `staleTime`. */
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

/** Keys of private data contain the user's id, so that no user sees data of another one. */
export const userKey = (userId: number, ...key: readonly unknown[]) => ['user', userId, ...key] as const
export type UserKey = ReturnType<typeof userKey>

onUserChange(() => queryClient.removeQueries({ queryKey: ['user'] }))

// The same user has signed in again: reloads the queries that failed with the expired session.
useAuthStore.subscribe(({ user, token }, before) => {
  if (token === before.token || !user || user.id !== before.user?.id) return
  void queryClient.refetchQueries({ type: 'active', stale: true })
})

/** Younger data isn't refetched: system dialogs make the app inactive for a moment, too. */
const FRESH_MS = 10_000

/**
 * Polling pauses while the app is in the background. When it returns, visible data is refetched, because a listing may
 * have been sold meanwhile. Returns the unsubscribe function.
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
