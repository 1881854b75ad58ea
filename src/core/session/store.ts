import { create } from 'zustand'

import { type User } from '../user'
import { emailActions } from './emailActions'
import { holdUser } from './heldUser'
import { profileActions } from './profileActions'
import { sessionActions } from './sessionActions'
import { signInActions } from './signInActions'
import { type AuthState } from './types'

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

/**
 * Whether an answer still belongs to the present session: give the token that was held when the question was asked
 * (null for a guest), and drop the answer when this is false.
 */
export const isSameSession = (token: string | null): boolean => useAuthStore.getState().token === token

/** Runs when somebody signs in or out: the moment to drop what belonged to the user before. Gives the way to stop. */
export const onUserChange = (listener: (userId: number | null) => void): (() => void) =>
  useAuthStore.subscribe(({ user }, before) => {
    if (user?.id !== before.user?.id) listener(user?.id ?? null)
  })

/** Replaces the signed-in user, here and for the next start. */
export const replaceUser = (user: User): Promise<void> => holdUser(useAuthStore, user)
