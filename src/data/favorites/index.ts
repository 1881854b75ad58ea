import { requestAsUser } from '@/core/query'
import { asRecord } from '@/core/read'
import { FAVORITES_STORAGE_KEY } from '@/core/session'

import { createIdList, readIds } from '../idList'

/** Favorite listings of the signed-in user, or of a guest on this device. */
const favorites = createIdList({
  keyOf: () => FAVORITES_STORAGE_KEY,
  pendingKey: '@brontavi_favorite_wishes_v1',
  load: (session, signal) =>
    requestAsUser('/api/favorites', { signal, headers: { 'Cache-Control': 'no-cache' }, read }, session),
  send: (id, isIn, session) =>
    requestAsUser(`/api/offers/${id}/favorite`, { method: isIn ? 'POST' : 'DELETE' }, session),
  // The path is unknown if the listing has gone.
  isRefusal: ({ kind }) => kind === 'refused' || kind === 'unknownPath',
  savesAnswers: true,
})

const read = (answer: unknown) => ({ ids: readIds(asRecord(answer).offerIds) })

export const loadFavorites = favorites.reload

/** Optimistic. Returns whether the listing is a favorite now. */
export function toggleFavorite(listingId: number): boolean {
  const isWanted = !favorites.has(listingId)
  void favorites.put(listingId, isWanted)
  return isWanted
}

/** Ids of the favorites, reloaded each time the screen gains focus. */
export function useFavoriteIds(): readonly number[] {
  favorites.useSync()
  return favorites.useList(ids => ids)
}

export const useIsFavorite = (listingId: number): boolean => favorites.useList(ids => ids.includes(listingId))

/** Keeps the list up to date while the app is open. */
export const useFavoriteSync = () => favorites.useSync({ during: 'mounted' })
