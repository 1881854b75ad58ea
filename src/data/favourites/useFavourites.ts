import { useEffect } from 'react'

import { useOnFocus } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { appState } from '@/platform/appState'

import { loadFavorites, syncPendingFavourites, useFavouriteStore } from './favouriteStore'

const RETRY_MS = 10_000

/** Ids of the favourites, reloaded each time the screen gains focus. */
export function useFavoriteIds(): readonly number[] {
  useOnFocus(() => void loadFavorites())
  return useFavouriteStore(state => state.ids)
}

export const useIsFavorite = (listingId: number): boolean => useFavouriteStore(({ ids }) => ids.includes(listingId))

/** Retries pending favourites, and reloads the list when the app returns to the foreground. */
export function useFavouriteSync() {
  useEffect(
    () =>
      appState.onChange(status => {
        if (status === 'active') void loadFavorites()
      }),
    [],
  )

  const userId = useAuthStore(state => state.user?.id)
  const isWaiting = useFavouriteStore(({ pending }) => Object.keys(pending[userId ?? ''] ?? {}).length > 0)
  useEffect(() => {
    if (!isWaiting) return
    const timer = setInterval(() => {
      if (appState.current() === 'active') void syncPendingFavourites()
    }, RETRY_MS)
    return () => clearInterval(timer)
  }, [isWaiting])
}
