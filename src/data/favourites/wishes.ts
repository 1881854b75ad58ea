import { asRecord } from '@/core/read'
import { savedRecord } from '@/core/saved'

/** What the user last wanted of a listing and the service hasn't confirmed yet: true for a heart, false for none. */
export type Wishes = Readonly<Record<string, boolean>>

/** By the user's id. A guest's wait for the next account that signs in. */
export type WishesByUser = Readonly<Record<string, Wishes>>

export const GUEST = 'guest'

export const savedWishes = savedRecord(
  '@brontavi_favorite_wishes_v1',
  (stored): WishesByUser => asRecord(stored) as WishesByUser,
)

/** The service's list with what it doesn't know yet. */
export function applyWishes(ids: readonly number[], wishes: Wishes = {}): number[] {
  const kept = ids.filter(id => wishes[id] !== false)
  const added = Object.keys(wishes).map(Number)
  return [...kept, ...added.filter(id => wishes[id] && !kept.includes(id))]
}

/** The service knows of it now. Tapped again meanwhile, the newer wish stays. */
export function withoutWish(wishes: WishesByUser, userId: number, listingId: string, isWanted: boolean): WishesByUser {
  const { [listingId]: wish, ...others } = wishes[userId] ?? {}
  return wish === isWanted ? { ...wishes, [userId]: others } : wishes
}

/** The hearts that a guest gave go along into the account; what is wished for there already is the newer wish. */
export function moveGuestWishes(wishes: WishesByUser, userId: number): WishesByUser {
  const { [GUEST]: ofGuest = {}, ...others } = wishes
  const hearts = Object.fromEntries(Object.entries(ofGuest).filter(([, isWanted]) => isWanted))
  return Object.keys(hearts).length ? { ...others, [userId]: { ...hearts, ...others[userId] } } : others
}
