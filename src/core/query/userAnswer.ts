import { type QueryKey } from '@tanstack/react-query'

import { type Failure, type Result } from '../api'
import { queryClient, userKey } from './client'
import { valueOf } from './useServiceQuery'
import { currentSession, signedOut, type UserSession } from './userSession'

type Question<Value> = {
  key: QueryKey
  load: (signal: AbortSignal) => Promise<Result<Value>>
  /** What is known and not older is enough; 0 when not given. */
  freshMs?: number
  /** How long an answer is kept that no screen shows; for good when not given. */
  keptMs?: number
}

/** For code that has to know it now. Whoever asks meanwhile, a screen too, shares the answer. Never throws. */
export async function askShared<Value>(question: Question<Value>): Promise<Result<Value>> {
  const { key, load, freshMs, keptMs = Infinity } = question
  const queryFn = async ({ signal }: { signal: AbortSignal }) => valueOf(await load(signal))
  try {
    const value = await queryClient.fetchQuery({ queryKey: key, queryFn, staleTime: freshMs, gcTime: keptMs })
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
export function userAnswer<Value>(...key: readonly unknown[]) {
  const session = currentSession()
  const queryKey = userKey(session?.userId ?? 0, ...key)
  return {
    get: () => queryClient.getQueryData<Value>(queryKey),
    /** Changes what is shown, if anything is. */
    change: (how: (value: Value) => Value) =>
      void queryClient.setQueryData<Value>(queryKey, value => (value === undefined ? undefined : how(value))),
    /** Asks anew where it is on a screen, and gives up an answer that is on its way from before. */
    renew: () => queryClient.invalidateQueries({ queryKey }),
    /** Waits for the answer where there is none yet. */
    need: (load: (session: UserSession, signal: AbortSignal) => Promise<Result<Value>>) =>
      askShared({
        key: queryKey,
        load: async signal => (session ? load(session, signal) : signedOut),
        freshMs: Infinity,
      }),
  }
}
