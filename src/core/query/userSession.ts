import { type Endpoint, request, type Request, type Result } from '../api'
import { useAuthStore } from '../session'

export type UserSession = { userId: number; token: string }

/** Whose calls go out now; null for a guest. */
export function currentSession(): UserSession | null {
  const { user, token } = useAuthStore.getState()
  return user && token ? { userId: user.id, token } : null
}

/** The same for a component, which is drawn again when it changes. */
export function useSession(): UserSession | null {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  return userId && token ? { userId, token } : null
}

/** What a guest gets in place of an answer that belongs to a user. */
export const signedOut = { ok: false, kind: 'signedOut', status: 401 } as const

/**
 * A call of the signed-in user. After a wait somebody else may be that: hand in the session that the work began with. For
 * a guest nothing is asked.
 */
export async function requestAsUser<Value = unknown>(
  address: string | readonly Endpoint[],
  call: Omit<Request<Value>, 'token'> = {},
  session = currentSession(),
): Promise<Result<Value>> {
  return session ? request(address, { ...call, token: session.token }) : signedOut
}
