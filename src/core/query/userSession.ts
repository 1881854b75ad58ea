import { type Endpoint, request, type Request, type Result } from '../api'
import { useAuthStore } from '../session'

export type UserSession = { userId: number; token: string }

/** Null for a guest. */
export function currentSession(): UserSession | null {
  const { user, token } = useAuthStore.getState()
  return user && token ? { userId: user.id, token } : null
}

/** `currentSession` as a hook. */
export function useSession(): UserSession | null {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  return userId && token ? { userId, token } : null
}

/** The result for guests who call for data of a user. */
export const signedOut = { ok: false, kind: 'signedOut', status: 401 } as const

/**
 * Calls the service as the signed-in user. After an `await` that may be another user: pass the session with which the
 * work began. For guests it fails without a call.
 */
export async function requestAsUser<Value = unknown>(
  address: string | readonly Endpoint[],
  call: Omit<Request<Value>, 'token'> = {},
  session = currentSession(),
): Promise<Result<Value>> {
  return session ? request(address, { ...call, token: session.token }) : signedOut
}
