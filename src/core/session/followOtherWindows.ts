import { secureStorage } from '@/platform/secureStorage'

import { useAuthStore } from './store'
import { normalizeToken, TOKEN_KEY } from './token'

/** Whoever signs out or in does so in all windows of the browser. Gives the way to stop. */
export const followOtherWindows = () =>
  secureStorage.onChangedElsewhere(async key => {
    if (key !== TOKEN_KEY) return
    const token = normalizeToken(await secureStorage.get(TOKEN_KEY))
    if (token === useAuthStore.getState().token) return
    useAuthStore.setState({ user: null, token: null, isRadarActive: false })
    if (token) await useAuthStore.getState().restoreSession()
  })
