import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'

import { normalizeUser } from '../user'
import { parseJson } from '../values'
import { USER_KEY } from './currentUser'
import { useAuthStore } from './store'
import { normalizeToken, TOKEN_KEY } from './token'

/** Signing in or out applies to all tabs of the browser. Returns the unsubscribe function. */
export const syncAcrossTabs = () =>
  secureStorage.onChangedElsewhere(async key => {
    if (key !== TOKEN_KEY) return
    const [savedToken, savedUser] = await Promise.all([secureStorage.get(TOKEN_KEY), storage.get(USER_KEY)])
    const token = normalizeToken(savedToken)
    const { user, token: held } = useAuthStore.getState()
    if (token === held) return
    // The same user has signed in again: only the token changes, so text typed in this tab isn't lost.
    if (token && user && normalizeUser(parseJson(savedUser))?.id === user.id) return useAuthStore.setState({ token })
    useAuthStore.setState({ user: null, token: null, isRadarActive: false })
    if (token) await useAuthStore.getState().restoreSession()
  })
