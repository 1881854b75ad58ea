import { type QueryKey, useQuery, type UseQueryResult } from '@tanstack/react-query'

import { type Failure, type Result } from '../api'
import { useScreenFocus } from '../hooks'
import { applyOptimisticUpdates } from './optimisticUpdate'
import { queryClient, userKey } from './client'
import { signedOut, type UserSession, useSession } from './userSession'

export type Asking<Value> = {
  /** The question: a name and the ids that it is about. Equal keys share one answer. */
  key: QueryKey
  /** False: nothing is asked now, and what is known stays. */
  enabled?: boolean
  /**
   * "focused": asks each time the screen gains the focus, and polls while it has it. "mounted": asks when the screen
   * opens, and polls until it closes.
   */
  during?: 'focused' | 'mounted'
  /** A function is asked after each answer. */
  refetchInterval?: number | false | ((answer: Value | undefined, failure: Failure | null) => number | false)
  /** Puts records of the earlier answer into the new one where they say the same. */
  structuralSharing?: (earlier: Value | undefined, answer: Value) => Value
  /** While the answer for another key is on its way, the last one stays on the screen, if it was for the same user. */
  keepPreviousData?: boolean
  /** The answer tells something about listings: it is asked for anew whenever one of them changes. */
  showsListings?: boolean
}

/** What is on the screen and found no connection loads by itself once there is one. */
export const RETRY_MS = 5_000

type ServiceQuery<Value> = Asking<Value> & { load: (signal: AbortSignal) => Promise<Result<Value>> }

/** An answer of the service: `data` stays when a later load fails, `error` is a `Failure`. Never spread the result. */
export function useServiceQuery<Value>(query: ServiceQuery<Value>): UseQueryResult<Value, Failure> {
  const {
    key,
    load,
    enabled,
    during = 'focused',
    refetchInterval = false,
    structuralSharing,
    keepPreviousData,
    showsListings,
  } = query
  const isFocused = useScreenFocus()
  return useQuery<Value>(
    {
      queryKey: key,
      queryFn: async ({ signal }) => applyOptimisticUpdates(key, unwrapResult(await load(signal))),
      enabled,
      meta: { showsListings },
      subscribed: during === 'mounted' || isFocused,
      refetchInterval: ({ state }) => {
        const pause = typeof refetchInterval === 'function' ? refetchInterval(state.data, state.error) : refetchInterval
        return state.error?.kind === 'offline' ? Math.min(pause || Infinity, RETRY_MS) : pause
      },
      structuralSharing:
        structuralSharing && ((earlier, answer) => structuralSharing(earlier as Value | undefined, answer as Value)),
      placeholderData: keepPreviousData
        ? (last, query) => (query && userOf(query.queryKey) === userOf(key) ? last : undefined)
        : undefined,
    },
    queryClient,
  )
}

const userOf = ([scope, userId]: QueryKey) => (scope === 'user' ? userId : undefined)

type UserQuery<Value> = Asking<Value> & {
  load: (session: UserSession, signal: AbortSignal) => Promise<Result<Value>>
}

/** An answer that belongs to the signed-in user, and goes at sign-out. For a guest nothing is asked. */
export function useUserQuery<Value>({ key, load, enabled = true, ...query }: UserQuery<Value>) {
  const session = useSession()
  return useServiceQuery<Value>({
    ...query,
    key: userKey(session?.userId ?? 0, ...key),
    enabled: enabled && session !== null,
    // Whoever pulls a list down asks whatever `enabled` says.
    load: async signal => (session ? load(session, signal) : signedOut),
  })
}

/** For `queryFn`, which says by throwing that there is no answer. */
export function unwrapResult<Value>(result: Result<Value>): Value {
  if (result.ok) return result.value
  throw result
}
