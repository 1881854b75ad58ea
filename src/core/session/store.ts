import { create } from 'zustand'

import { emitUnauthorized, recordToken } from '../api'
import { type User } from '../user'
import { persistUser } from './currentUser'
import { emailActions } from './emailActions'
import { profileActions } from './profileActions'
import { sessionActions } from './sessionActions'
import { signInActions } from './signInActions'
import { type AuthState } from './types'
import { recordUserChange } from './userChanges'

export const useAuthStore = create<AuthState>()((_set, _get, store) => ({
  user: null,
  token: null,
  error: null,
  isRadarActive: false,
  ...signInActions(store),
  ...sessionActions(store),
  ...profileActions(store),
  ...emailActions(store),
}))

useAuthStore.subscribe(({ user, token }, { user: before }) => {
  if (user && token) recordToken(user.id, token)
  if (user?.id !== before?.id) recordUserChange()
})

/**
 * For use after an `await`: drop the response if this is false. Pass the id of the user who was signed in before
 * (nothing for a guest). A new sign-in of the same user doesn't matter.
 */
export const isSameUser = (userId: number | null | undefined): boolean =>
  (useAuthStore.getState().user?.id ?? null) === (userId ?? null)

/** Call before a retry: if the session has ended, asks for the password, even if the user has dismissed that sheet. */
export function recheckSession() {
  const { token } = useAuthStore.getState()
  if (token) emitUnauthorized(token, true)
}

/** Runs when a user signs in or out: the moment to drop the last user's data. Returns the unsubscribe function. */
export const onUserChange = (listener: (userId: number | null, lastUserId: number | null) => void): (() => void) =>
  useAuthStore.subscribe(({ user }, { user: last }) => {
    if (user?.id !== last?.id) listener(user?.id ?? null, last?.id ?? null)
  })

/** Replaces the signed-in user, here and for the next start. */
export const replaceUser = (user: User): Promise<void> => persistUser(useAuthStore, user)
