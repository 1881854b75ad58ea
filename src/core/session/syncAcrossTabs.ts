import { secureStorage } from '@/platform/secureStorage'
import { storage } from '@/platform/storage'

import { normalizeUser } from '../user'
import { parseJson } from '../values'
import { USER_KEY } from './currentUser'
import { useAuthStore } from './store'
import { normalizeToken, TOKEN_KEY } from './token'

/** Whoever signs out or in does so in all windows of the browser. Gives the way to stop. */
export const syncAcrossTabs = () =>
  secureStorage.onChangedElsewhere(async key => {
    if (key !== TOKEN_KEY) return
    const [savedToken, savedUser] = await Promise.all([secureStorage.get(TOKEN_KEY), storage.get(USER_KEY)])
    const token = normalizeToken(savedToken)
    const { user, token: held } = useAuthStore.getState()
    if (token === held) return
    // A new sign-in of the same person takes nothing away that was typed here.
    if (token && user && normalizeUser(parseJson(savedUser))?.id === user.id) return useAuthStore.setState({ token })
    useAuthStore.setState({ user: null, token: null, isRadarActive: false })
    if (token) await useAuthStore.getState().restoreSession()
  })
