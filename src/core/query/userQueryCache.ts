import { type QueryKey } from '@tanstack/react-query'

import { type Failure, type Result } from '../api'
import { queryClient, userKey } from './client'
import { unwrapResult } from './useServiceQuery'
import { currentSession, signedOut, type UserSession } from './userSession'

type Question<Value> = {
  key: QueryKey
  load: (signal: AbortSignal) => Promise<Result<Value>>
  /** What is known and not older is enough; 0 when not given. */
  staleTime?: number
  /** How long an answer is kept that no screen shows; for good when not given. */
  gcTime?: number
}

/** For code that has to know it now. Whoever asks meanwhile, a screen too, shares the answer. Never throws. */
export async function fetchSharedQuery<Value>(question: Question<Value>): Promise<Result<Value>> {
  const { key, load, staleTime, gcTime = Infinity } = question
  const queryFn = async ({ signal }: { signal: AbortSignal }) => unwrapResult(await load(signal))
  try {
    const value = await queryClient.fetchQuery({ queryKey: key, queryFn, staleTime: staleTime, gcTime: gcTime })
    return { ok: true, value }
  } catch (reason) {
    // Given up half-way, such as when the user signed out, it has no failure to tell.
    const { kind = 'offline', status = 0, ...rest } = reason as Partial<Failure>
    return { ...rest, ok: false, kind, status }
  }
}

/**
 * What is known of a question of the signed-in user, for code outside of components. The answers go with the user: a
 * change that comes too late finds nothing, and never those of somebody else.
 */
export function userQueryCache<Value>(...key: readonly unknown[]) {
  const session = currentSession()
  const queryKey = userKey(session?.userId ?? 0, ...key)
  return {
    get: () => queryClient.getQueryData<Value>(queryKey),
    /** Changes what is shown, if anything is. */
    update: (how: (value: Value) => Value) =>
      void queryClient.setQueryData<Value>(queryKey, value => (value === undefined ? undefined : how(value))),
    /** Asks anew where it is on a screen, and gives up an answer that is on its way from before. */
    invalidate: () => queryClient.invalidateQueries({ queryKey }),
    /** Waits for the answer where there is none yet. */
    ensure: (load: (session: UserSession, signal: AbortSignal) => Promise<Result<Value>>) =>
      fetchSharedQuery({
        key: queryKey,
        load: async signal => (session ? load(session, signal) : signedOut),
        staleTime: Infinity,
      }),
  }
}
