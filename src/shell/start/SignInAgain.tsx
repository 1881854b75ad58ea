import { useEffect, useRef, useState } from 'react'

import { onUnauthorized } from '@/core/api'
import { isTokenDead, useAuthStore } from '@/core/session'
import { lazyWithPreload } from '@/ui'

const SignInAgainSheet = lazyWithPreload(async () => (await import('@/features/account/pages')).SignInAgainSheet)

/**
 * A password that was changed on another device ends the sessions of all. Whoever signs in again on the spot finds
 * the open page as it was, with all that was typed.
 */
export function SignInAgain() {
  const token = useAuthStore(state => state.token)
  const toldOf = useRef<string>(null)
  const [deadToken, setDeadToken] = useState<string | null>(null)
  useEffect(
    () =>
      onUnauthorized(async (refused, isAct) => {
        if (refused === toldOf.current && !isAct) return
        toldOf.current = refused
        // A wrong password is turned down in the same way.
        if (await isTokenDead(refused)) setDeadToken(refused)
        else if (toldOf.current === refused) toldOf.current = null
      }),
    [],
  )
  return <SignInAgainSheet visible={token !== null && token === deadToken} onClose={() => setDeadToken(null)} />
}
