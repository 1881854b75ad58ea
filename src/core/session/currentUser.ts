import { storage } from '@/platform/storage'

import { request } from '../api'
import { asRecord } from '../read'
import {
  hydrateWithLocalFlags,
  normalizeUser,
  preservePhoneIfMissingFromApi,
  preserveVerificationFlags,
  type User,
  withFormattedPhone,
} from '../user'
import { VERIFY_TIMEOUT_MS } from '../wait'
import { type SessionStore } from './types'

export const USER_KEY = 'user_data'

export type Session = { token: string; user: User }

export function getSession(store: SessionStore): Session | null {
  const { token, user } = store.getState()
  return token && user ? { token, user } : null
}

/** Whether the same user is signed in, perhaps with a new session. */
export const isSessionUser = (store: SessionStore, { user }: Session) => store.getState().user?.id === user.id

/** Replaces the signed-in user here and for the next start. */
export async function persistUser(store: SessionStore, user: User): Promise<void> {
  store.setState({ user })
  await storage.set(USER_KEY, JSON.stringify(user))
}

/** Returns the service's record of the token's user; undefined after a failure. */
export async function fetchUserRecord(token: string, timeoutMs?: number): Promise<unknown> {
  const answer = await request('/api/mobile/v1/auth', { token, timeoutMs })
  return answer.ok ? asRecord(answer.value).user : undefined
}

/** Whether the session has ended, or its account was deleted. False if the service can't be reached. */
export async function isTokenDead(token: string): Promise<boolean> {
  const answer = await request('/api/mobile/v1/auth', { token, timeoutMs: VERIFY_TIMEOUT_MS })
  return !answer.ok && answer.kind === 'signedOut'
}

/**
 * Whether the account was deleted. A rejected token alone is no proof: the session may have been ended on another
 * device, and a gateway may reject every call.
 */
export async function isAccountGone({ token, user }: Session): Promise<boolean> {
  const [isDead, profile] = await Promise.all([
    isTokenDead(token),
    request(`/api/users/${user.id}/public`, { timeoutMs: VERIFY_TIMEOUT_MS }),
  ])
  return isDead && !profile.ok && profile.status === 404
}

/**
 * Merges the service's record into the user for whom it was fetched. If that user has been changed meanwhile, the
 * record may be outdated and is fetched again.
 */
export async function mergeUserRecord(store: SessionStore, session: Session, record: unknown): Promise<void> {
  const fresh = normalizeUser(record)
  if (!fresh) return
  const { user: held } = session
  const raw = asRecord(record)
  const merged = preservePhoneIfMissingFromApi(preserveVerificationFlags(fresh, held, raw), held, raw)
  const user = await hydrateWithLocalFlags(await withFormattedPhone(merged, held))
  if (!isSessionUser(store, session)) return
  if (store.getState().user !== held) return store.getState().refreshUser()
  if (JSON.stringify(user) !== JSON.stringify(held)) await persistUser(store, user)
}

/** Applies the user in the response to a change, or fetches the user if the response contains none. */
export async function applyUserResponse(store: SessionStore, session: Session, answer: unknown): Promise<void> {
  const { user } = asRecord(answer)
  await (normalizeUser(user) ? mergeUserRecord(store, session, user) : store.getState().refreshUser())
}
