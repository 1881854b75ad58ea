import { create } from 'zustand'

import { request } from '@/core/api'
import { shareListIfSame } from '@/core/query'
import { isSameUser, onUserChange, useAuthStore } from '@/core/session'
import { asRecord } from '@/core/read'

import { normalizeFavoriteIds, readFavoriteIds, saveFavoriteIds } from './favouriteIds'
import {
  applyPendingFavourites,
  GUEST,
  moveGuestPendingFavourites,
  storedPendingFavourites,
  type PendingFavouritesByUser,
  withoutPendingFavourite,
} from './pendingFavourites'

type FavouritesState = {
  ids: readonly number[]
  wishes: PendingFavouritesByUser
}

/** The hearts of the user, or of a guest on this device. */
export const useFavouriteStore = create<FavouritesState>()(() => ({ ids: [], wishes: {} }))

const { getState, setState } = useFavouriteStore

const currentUser = () => useAuthStore.getState().user?.id ?? GUEST

/** What the device keeps. At the start it may still be another user's, so that even an empty list is saved once. */
let savedIds: readonly number[] | null = null

function showIds(ids: readonly number[]) {
  const shown = shareListIfSame(getState().ids, ids)
  if (shown !== getState().ids) setState({ ids: shown })
  if (shown === savedIds) return
  savedIds = shown
  void saveFavoriteIds(shown)
}

/** The stored wishes are changed in the same way, not replaced: another window of the browser may have added its own. */
function changeWishes(how: (wishes: PendingFavouritesByUser) => PendingFavouritesByUser) {
  setState(({ wishes }) => ({ wishes: how(wishes) }))
  void storedPendingFavourites.change(how)
}

let taps = 0

/** Shows the heart at once, and tells the service as soon as it can be reached. Gives whether there is one now. */
export function toggleFavorite(listingId: number): boolean {
  const { ids } = getState()
  const isWanted = !ids.includes(listingId)
  taps++
  const user = currentUser()
  changeWishes(wishes => ({ ...wishes, [user]: { ...wishes[user], [listingId]: isWanted } }))
  showIds(isWanted ? [...ids, listingId] : ids.filter(id => id !== listingId))
  void syncPendingFavourites()
  return isWanted
}

/** The service's list counts, but for what it hasn't heard of yet; without one, the device's own. */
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
    // The list may be older than a tap whose wish has been settled meanwhile.
    if (taps !== tapsBefore) return loadFavorites()
    if (answer.ok) return showIds(applyPendingFavourites(answer.value, getState().wishes[user]))
  }
  const stored = await readFavoriteIds()
  if (currentUser() === user) showIds(applyPendingFavourites(stored, getState().wishes[user]))
}

let sending: Promise<void> | undefined

/** One wish after the other, the last word on each listing only. What gets no answer stays for the next time. */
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
    const next = Object.entries(getState().wishes[user.id] ?? {}).find(([id]) => !failed.has(id))
    if (!next || !isSameUser(user.id)) return
    const [id, isWanted] = next
    const answer = await request(`/api/offers/${id}/favorite`, { method: isWanted ? 'POST' : 'DELETE', token })
    if (!answer.ok && ['offline', 'timeout', 'signedOut'].includes(answer.kind)) return
    if (!answer.ok && answer.kind === 'broken') {
      failed.add(id)
      continue
    }
    changeWishes(wishes => withoutPendingFavourite(wishes, user.id, id, isWanted))
  }
}

const restoring = storedPendingFavourites.get().then(stored => {
  const { wishes } = getState()
  const users = new Set([...Object.keys(stored), ...Object.keys(wishes)])
  setState({ wishes: Object.fromEntries([...users].map(user => [user, { ...stored[user], ...wishes[user] }])) })
})

onUserChange(userId => {
  if (userId !== null) changeWishes(wishes => moveGuestPendingFavourites(wishes, userId))
  // Until the next list has been read, only what is wished for shows.
  setState({ ids: applyPendingFavourites([], getState().wishes[userId ?? GUEST]) })
  void loadFavorites()
})
