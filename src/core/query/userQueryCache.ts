import { type QueryKey } from '@tanstack/react-query'

import { type Failure, type Result } from '../api'
import { queryClient, userKey } from './client'
import { currentSession, signedOut, type UserSession } from './userSession'
import { unwrapResult } from './useServiceQuery'

type Question<Value> = {
  key: QueryKey
  load: (signal: AbortSignal) => Promise<Result<Value>>
  /** 0 by default. */
  staleTime?: number
  /** Unlimited by default. */
  gcTime?: number
}

/** For code outside of components. Shares its request with screens that have the same query. Never throws. */
export async function fetchSharedQuery<Value>(question: Question<Value>): Promise<Result<Value>> {
  const { key, load, staleTime, gcTime = Infinity } = question
  const queryFn = async ({ signal }: { signal: AbortSignal }) => unwrapResult(await load(signal))
  try {
    const value = await queryClient.fetchQuery({ queryKey: key, queryFn, staleTime: staleTime, gcTime: gcTime })
    return { ok: true, value }
  } catch (reason) {
    // A cancelled fetch, such as after a sign-out, throws something else than a `Failure`.
    const { kind = 'offline', status = 0, ...rest } = reason as Partial<Failure>
    return { ...rest, ok: false, kind, status }
  }
}

/**
 * Reads and changes a cached query of the signed-in user, outside of components. Call it before an `await`: a late
 * change then can't reach the data of another user.
 */
export function userQueryCache<Value>(...key: readonly unknown[]) {
  const session = currentSession()
  const queryKey = userKey(session?.userId ?? 0, ...key)
  return {
    get: () => queryClient.getQueryData<Value>(queryKey),
    /** Does nothing if no data is cached. */
    update: (how: (value: Value) => Value) =>
      void queryClient.setQueryData<Value>(queryKey, value => (value === undefined ? undefined : how(value))),
    /** Also cancels a running fetch, whose response may be outdated. */
    invalidate: () => queryClient.invalidateQueries({ queryKey }),
    /** Returns the cached data, or loads it. */
    ensure: (load: (session: UserSession, signal: AbortSignal) => Promise<Result<Value>>) =>
      fetchSharedQuery({
        key: queryKey,
        load: async signal => (session ? load(session, signal) : signedOut),
        staleTime: Infinity,
      }),
  }
}
