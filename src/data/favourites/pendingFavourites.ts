import { asRecord } from '@/core/read'
import { savedRecord } from '@/core/saved'

/** Changes that the service hasn't confirmed yet, by listing id: true adds a favourite, false removes it. */
export type PendingFavourites = Readonly<Record<string, boolean>>

/** By user id. A guest's changes move to the next account that signs in. */
export type PendingFavouritesByUser = Readonly<Record<string, PendingFavourites>>

export const GUEST = 'guest'

export const storedPendingFavourites = savedRecord(
  '@brontavi_favorite_wishes_v1',
  (stored): PendingFavouritesByUser => asRecord(stored) as PendingFavouritesByUser,
)

/** The service's list with the pending changes applied. */
export function applyPendingFavourites(ids: readonly number[], pending: PendingFavourites = {}): number[] {
  const kept = ids.filter(id => pending[id] !== false)
  const added = Object.keys(pending).map(Number)
  return [...kept, ...added.filter(id => pending[id] && !kept.includes(id))]
}

/** Removes a confirmed change, unless the user has tapped again meanwhile. */
export function withoutPendingFavourite(
  pending: PendingFavouritesByUser,
  userId: number,
  listingId: string,
  isWanted: boolean,
): PendingFavouritesByUser {
  const { [listingId]: latest, ...others } = pending[userId] ?? {}
  return latest === isWanted ? { ...pending, [userId]: others } : pending
}

/** Moves a guest's favourites into the account, whose own pending changes are newer and win. */
export function moveGuestPendingFavourites(pending: PendingFavouritesByUser, userId: number): PendingFavouritesByUser {
  const { [GUEST]: ofGuest = {}, ...others } = pending
  const hearts = Object.fromEntries(Object.entries(ofGuest).filter(([, isWanted]) => isWanted))
  return Object.keys(hearts).length ? { ...others, [userId]: { ...hearts, ...others[userId] } } : others
}
