import { asRecord } from '@/core/read'
import { savedRecord } from '@/core/saved'

/** What the user last wanted of a listing and the service hasn't confirmed yet: true for a heart, false for none. */
export type PendingFavourites = Readonly<Record<string, boolean>>

/** By the user's id. A guest's wait for the next account that signs in. */
export type PendingFavouritesByUser = Readonly<Record<string, PendingFavourites>>

export const GUEST = 'guest'

export const storedPendingFavourites = savedRecord(
  '@brontavi_favorite_wishes_v1',
  (stored): PendingFavouritesByUser => asRecord(stored) as PendingFavouritesByUser,
)

/** The service's list with what it doesn't know yet. */
export function applyPendingFavourites(ids: readonly number[], wishes: PendingFavourites = {}): number[] {
  const kept = ids.filter(id => wishes[id] !== false)
  const added = Object.keys(wishes).map(Number)
  return [...kept, ...added.filter(id => wishes[id] && !kept.includes(id))]
}

/** The service knows of it now. Tapped again meanwhile, the newer wish stays. */
export function withoutPendingFavourite(
  wishes: PendingFavouritesByUser,
  userId: number,
  listingId: string,
  isWanted: boolean,
): PendingFavouritesByUser {
  const { [listingId]: wish, ...others } = wishes[userId] ?? {}
  return wish === isWanted ? { ...wishes, [userId]: others } : wishes
}

/** The hearts that a guest gave go along into the account; what is wished for there already is the newer wish. */
export function moveGuestPendingFavourites(wishes: PendingFavouritesByUser, userId: number): PendingFavouritesByUser {
  const { [GUEST]: ofGuest = {}, ...others } = wishes
  const hearts = Object.fromEntries(Object.entries(ofGuest).filter(([, isWanted]) => isWanted))
  return Object.keys(hearts).length ? { ...others, [userId]: { ...hearts, ...others[userId] } } : others
}
