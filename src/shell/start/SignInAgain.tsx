import { useEffect, useRef, useState } from 'react'

import { onUnauthorized } from '@/core/api'
import { isTokenDead, useAuthStore } from '@/core/session'
import { lazyWithPreload } from '@/ui'

const SignInAgainSheet = lazyWithPreload(async () => (await import('@/features/account/pages')).SignInAgainSheet)

/**
 * A password change on another device ends this session. The sheet asks for the new password above the open page, so
 * that nothing typed there is lost.
 */
export function SignInAgain() {
  const token = useAuthStore(state => state.token)
  const reportedToken = useRef<string>(null)
  const [deadToken, setDeadToken] = useState<string | null>(null)
  useEffect(
    () =>
      onUnauthorized(async (refused, isUserAction) => {
        if (refused === reportedToken.current && !isUserAction) return
        reportedToken.current = refused
        // A wrong password causes the same error, though the token is still valid.
        if (await isTokenDead(refused)) setDeadToken(refused)
        else if (reportedToken.current === refused) reportedToken.current = null
      }),
    [],
  )
  return <SignInAgainSheet visible={token !== null && token === deadToken} onClose={() => setDeadToken(null)} />
}
