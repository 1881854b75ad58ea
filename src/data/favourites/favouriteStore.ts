import { create } from 'zustand'

import { request } from '@/core/api'
import { shareListIfSame } from '@/core/query'
import { asRecord } from '@/core/read'
import { isSameUser, onUserChange, useAuthStore } from '@/core/session'

import { normalizeFavoriteIds, readFavoriteIds, saveFavoriteIds } from './favouriteIds'
import {
  applyPendingFavourites,
  GUEST,
  moveGuestPendingFavourites,
  type PendingFavouritesByUser,
  storedPendingFavourites,
  withoutPendingFavourite,
} from './pendingFavourites'

type FavouritesState = {
  ids: readonly number[]
  pending: PendingFavouritesByUser
}

/** Favourite listings of the signed-in user, or of a guest on this device. */
export const useFavouriteStore = create<FavouritesState>()(() => ({ ids: [], pending: {} }))

const { getState, setState } = useFavouriteStore

const currentUser = () => useAuthStore.getState().user?.id ?? GUEST

/** Last list saved on the device. Null at the start, so that even an empty list replaces a previous user's. */
let savedIds: readonly number[] | null = null

function showIds(ids: readonly number[]) {
  const shown = shareListIfSame(getState().ids, ids)
  if (shown !== getState().ids) setState({ ids: shown })
  if (shown === savedIds) return
  savedIds = shown
  void saveFavoriteIds(shown)
}

/** Updates the stored record instead of replacing it, because another browser tab may have added to it. */
function changePending(how: (pending: PendingFavouritesByUser) => PendingFavouritesByUser) {
  setState(({ pending }) => ({ pending: how(pending) }))
  void storedPendingFavourites.change(how)
}

let taps = 0

/** Optimistic; synced as soon as the service can be reached. Returns whether the listing is a favourite now. */
export function toggleFavorite(listingId: number): boolean {
  const { ids } = getState()
  const isWanted = !ids.includes(listingId)
  taps++
  const user = currentUser()
  changePending(pending => ({ ...pending, [user]: { ...pending[user], [listingId]: isWanted } }))
  showIds(isWanted ? [...ids, listingId] : ids.filter(id => id !== listingId))
  void syncPendingFavourites()
  return isWanted
}

/** Loads the service's list and applies pending changes. Falls back to the list on the device. */
export async function loadFavorites(): Promise<void> {
  await restoring
  const { token } = useAuthStore.getState()
  const user = currentUser()
  if (token) {
    await syncPendingFavourites()
    const tapsBefore = taps
    const answer = await request('/api/favorites', {
      token,
      headers: { 'Cache-Control': 'no-cache' },
      read: data => normalizeFavoriteIds(asRecord(data).offerIds),
    })
    if (currentUser() !== user) return
    // The response may lack a tap that was synced meanwhile.
    if (taps !== tapsBefore) return loadFavorites()
    if (answer.ok) return showIds(applyPendingFavourites(answer.value, getState().pending[user]))
  }
  const stored = await readFavoriteIds()
  if (currentUser() === user) showIds(applyPendingFavourites(stored, getState().pending[user]))
}

let sending: Promise<void> | undefined

/** Sends pending changes one by one, only the latest for each listing. Those without a response stay pending. */
export function syncPendingFavourites(): Promise<void> {
  sending ??= sendEach().finally(() => {
    sending = undefined
  })
  return sending
}

async function sendEach() {
  const { user, token } = useAuthStore.getState()
  if (!user || !token) return
  const failed = new Set<string>()
  for (;;) {
    const next = Object.entries(getState().pending[user.id] ?? {}).find(([id]) => !failed.has(id))
    if (!next || !isSameUser(user.id)) return
    const [id, isWanted] = next
    const answer = await request(`/api/offers/${id}/favorite`, { method: isWanted ? 'POST' : 'DELETE', token })
    if (!answer.ok && ['offline', 'timeout', 'signedOut'].includes(answer.kind)) return
    if (!answer.ok && answer.kind === 'broken') {
      failed.add(id)
      continue
    }
    changePending(pending => withoutPendingFavourite(pending, user.id, id, isWanted))
  }
}

const restoring = storedPendingFavourites.get().then(stored => {
  const { pending } = getState()
  const users = new Set([...Object.keys(stored), ...Object.keys(pending)])
  setState({ pending: Object.fromEntries([...users].map(user => [user, { ...stored[user], ...pending[user] }])) })
})

onUserChange(userId => {
  if (userId !== null) changePending(pending => moveGuestPendingFavourites(pending, userId))
  // Until the new user's list has loaded, only pending favourites show.
  setState({ ids: applyPendingFavourites([], getState().pending[userId ?? GUEST]) })
  void loadFavorites()
})
