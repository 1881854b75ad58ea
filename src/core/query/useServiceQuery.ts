import { type QueryKey, useQuery, type UseQueryResult } from '@tanstack/react-query'

import { type Failure, type Result } from '../api'
import { useScreenFocus } from '../hooks'
import { queryClient, userKey } from './client'
import { applyOptimisticUpdates } from './optimisticUpdate'
import { signedOut, type UserSession, useSession } from './userSession'

export type QueryOptions<Value> = {
  /** A name, then the ids concerned. */
  key: QueryKey
  /** If false, only cached data is used. */
  enabled?: boolean
  /**
   * "focused": fetches whenever the screen gains focus, and polls while it has it. "mounted": fetches when the screen
   * opens, and polls until it closes.
   */
  during?: 'focused' | 'mounted'
  /** A function is called after each response. */
  refetchInterval?: number | false | ((answer: Value | undefined, failure: Failure | null) => number | false)
  /** Reuses equal records of the earlier response, so that their components don't re-render. */
  structuralSharing?: (earlier: Value | undefined, answer: Value) => Value
  /** Shows the data of the previous key until the new data has loaded, but never that of another user. */
  keepPreviousData?: boolean
  /** The response contains data of listings: it is refetched whenever a listing changes. */
  showsListings?: boolean
}

/** What screens choose for a query that they share with others. */
export type QueryTiming = Pick<QueryOptions<unknown>, 'enabled' | 'during'> & { refetchInterval?: number | false }

/** Visible queries that failed offline are retried at this interval. */
export const RETRY_MS = 5_000

type ServiceQuery<Value> = QueryOptions<Value> & { load: (signal: AbortSignal) => Promise<Result<Value>> }

/** A query to the service. `data` stays after a failed refetch. Never spread the result: every poll would re-render. */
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

type UserQuery<Value> = QueryOptions<Value> & {
  load: (session: UserSession, signal: AbortSignal) => Promise<Result<Value>>
}

/** A query for data of the signed-in user, which is dropped at sign-out. Disabled for guests. */
export function useUserQuery<Value>({ key, load, enabled = true, ...query }: UserQuery<Value>) {
  const session = useSession()
  return useServiceQuery<Value>({
    ...query,
    key: userKey(session?.userId ?? 0, ...key),
    enabled: enabled && session !== null,
    // Pull-to-refresh ignores `enabled`.
    load: async signal => (session ? load(session, signal) : signedOut),
  })
}

/** For `queryFn`, which reports failures by throwing. */
export function unwrapResult<Value>(result: Result<Value>): Value {
  if (result.ok) return result.value
  throw result
}
