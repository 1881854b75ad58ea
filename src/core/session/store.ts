import { create } from 'zustand'

import { emitUnauthorized, noteToken } from '../api'
import { type User } from '../user'
import { emailActions } from './emailActions'
import { persistUser } from './currentUser'
import { profileActions } from './profileActions'
import { sessionActions } from './sessionActions'
import { signInActions } from './signInActions'
import { type AuthState } from './types'
import { recordUserChange } from './userChanges'

export const useAuthStore = create<AuthState>()((_set, _get, store) => ({
  user: null,
  token: null,
  error: null,
  unansweredEmail: null,
  isRadarActive: false,
  ...signInActions(store),
  ...sessionActions(store),
  ...profileActions(store),
  ...emailActions(store),
}))

useAuthStore.subscribe(({ user, token }, { user: before }) => {
  if (user && token) noteToken(user.id, token)
  if (user?.id !== before?.id) recordUserChange()
})

/**
 * Whether an answer is still for whoever is there: give the id of the user who was signed in when the work began (nothing
 * for a guest), and drop the answer when this is false. Signing in again makes nobody another person.
 */
export const isSameUser = (userId: number | null | undefined): boolean =>
  (useAuthStore.getState().user?.id ?? null) === (userId ?? null)

/** For another try at what was refused: whoever has put off signing in again is asked once more. */
export function recheckSession() {
  const { token } = useAuthStore.getState()
  if (token) emitUnauthorized(token, true)
}

/** Runs when somebody signs in or out: the moment to drop what belonged to the last user. Returns the way to stop. */
export const onUserChange = (listener: (userId: number | null, lastUserId: number | null) => void): (() => void) =>
  useAuthStore.subscribe(({ user }, { user: last }) => {
    if (user?.id !== last?.id) listener(user?.id ?? null, last?.id ?? null)
  })

/** Replaces the signed-in user, here and for the next start. */
export const replaceUser = (user: User): Promise<void> => persistUser(useAuthStore, user)
