/*
 * Restores, refreshes and ends the session, and keeps the radar's state. The token lies in secure
 * storage, the user and the radar flag in the ordinary one, and the store holds all three while
 * the app runs. Each step that waits is followed by a check that the user is still the same, or
 * hands on the session it began with.
 */
import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'

import { hydrateWithLocalFlags, normalizeUser, persistLocalEmailVerified, persistLocalPhoneVerified } from '../user'
import { parseJson } from '../values'
import { fetchUserRecord, getSession, mergeUserRecord, USER_KEY } from './currentUser'
import { normalizeToken, saveToken, TOKEN_KEY } from './token'
import { type SessionActions, type SessionStore } from './types'
import { createUserCheck } from './userChanges'

/** "1" or "0". */
export const RADAR_ACTIVE_KEY = '@brontavi_radar_active'

export const sessionActions = (store: SessionStore): SessionActions => ({
  restoreSession: async () => {
    // Must come before the first await, as it compares later users with the one present now.
    const hasUserChanged = createUserCheck()
    const [savedToken, [savedUser, radarFlag]] = await Promise.all([
      secureStorage.get(TOKEN_KEY),
      storage.getMany([USER_KEY, RADAR_ACTIVE_KEY]),
    ])
    const token = normalizeToken(savedToken)
    const user = normalizeUser(parseJson(savedUser ?? null))
    const hydrated = user && (await hydrateWithLocalFlags(user))
    // A user who has signed in while the storage was being read takes precedence.
    if (hasUserChanged()) return
    if (!token || !hydrated) return forgetLeftUser(hasUserChanged)
    // Set before the refresh, which takes its session from the store and would do nothing without
    // one.
    store.setState({ token, user: hydrated, isRadarActive: radarFlag === '1' })
    await store.getState().refreshUser()
  },

  refreshUser: async () => {
    const session = getSession(store)
    if (!session) return
    await mergeUserRecord(store, session, await fetchUserRecord(session.token))
  },

  logout: async () => {
    const { user } = store.getState()
    // Emptied before anything is awaited, so a response arriving during the cleanup already finds
    // the user gone. The user is read first, because the flags below need the id.
    store.setState({ user: null, token: null, isRadarActive: false })
    if (user) {
      void persistLocalPhoneVerified(user.id, false)
      void persistLocalEmailVerified(user.id, false)
    }
    await Promise.all([saveToken(null), storage.removeMany([USER_KEY, RADAR_ACTIVE_KEY])])
  },

  setRadarActive: async isRadarActive => {
    store.setState({ isRadarActive })
    await storage.set(RADAR_ACTIVE_KEY, isRadarActive ? '1' : '0')
  },
})

/** Removes the stored user, with name and phone, if the session is over: the sign-out may have been interrupted. */
async function forgetLeftUser(hasUserChanged: () => boolean) {
  // A null token may also come from a failed read, so this asks whether it is really missing.
  const isOver = await secureStorage.isMissing(TOKEN_KEY)
  if (isOver && !hasUserChanged()) await storage.remove(USER_KEY)
}
