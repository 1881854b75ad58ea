import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'

import { hydrateWithLocalFlags, normalizeUser, persistLocalEmailVerified, persistLocalPhoneVerified } from '../user'
import { parseJson } from '../values'
import { acceptUserRecord, heldSession, fetchUserRecord, isHeld, USER_KEY } from './heldUser'
import { normalizeToken, TOKEN_KEY } from './token'
import { type SessionActions, type SessionStore } from './types'

/** "1" or "0". */
export const RADAR_ACTIVE_KEY = '@brontavi_radar_active'

export const sessionActions = (store: SessionStore): SessionActions => ({
  restoreSession: async () => {
    const [savedToken, [savedUser, radarFlag]] = await Promise.all([
      secureStorage.get(TOKEN_KEY),
      storage.getMany([USER_KEY, RADAR_ACTIVE_KEY]),
    ])
    const token = normalizeToken(savedToken)
    const user = normalizeUser(parseJson(savedUser ?? null))
    if (!token || !user) return

    const hydrated = await hydrateWithLocalFlags(user)
    // Whoever signed in while the storage was being read is the newer user.
    if (heldSession(store)) return
    store.setState({ token, user: hydrated, isRadarActive: radarFlag === '1' })
    await store.getState().refreshUser()
  },

  refreshUser: async () => {
    const session = heldSession(store)
    if (!session) return
    const record = await fetchUserRecord(session.token)
    // What has changed since, such as the name, may be newer than this answer.
    if (isHeld(store, session) && store.getState().user !== session.user) return store.getState().refreshUser()
    await acceptUserRecord(store, session, record)
  },

  logout: async () => {
    const { user } = store.getState()
    store.setState({ user: null, token: null, isRadarActive: false })
    if (user) {
      void persistLocalPhoneVerified(user.id, false)
      void persistLocalEmailVerified(user.id, false)
    }
    await Promise.all([secureStorage.remove(TOKEN_KEY), storage.removeMany([USER_KEY, RADAR_ACTIVE_KEY])])
  },

  setRadarActive: async isRadarActive => {
    store.setState({ isRadarActive })
    await storage.set(RADAR_ACTIVE_KEY, isRadarActive ? '1' : '0')
  },
})
