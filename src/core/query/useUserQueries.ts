import { type QueryKey, useQueries, type UseQueryResult } from '@tanstack/react-query'
import { useMemo } from 'react'

import { type Failure, type Result } from '../api'
import { useScreenFocus } from '../hooks'
import { useAuthStore } from '../session'
import { queryClient, userKey } from './client'
import { limitConcurrency } from './limitConcurrency'
import { type UserSession } from './userSession'
import { unwrapResult } from './useServiceQuery'

type UserQueries<Value> = {
  ids: readonly number[]
  /** Must be stable, like `load`: otherwise all queries are rebuilt at every render. */
  keyOf: (id: number) => QueryKey
  load: (id: number, session: UserSession, signal: AbortSignal) => Promise<Result<Value>>
  structuralSharing?: (earlier: Value | undefined, answer: Value) => Value
  /** As in `useServiceQuery`. */
  during?: 'focused' | 'mounted'
  /** Loaded data never gets stale. */
  isLasting?: boolean
  showsListings?: boolean
}

/** Phones and browsers open five or six connections to a host, and other calls need some of them. */
const inTurn = limitConcurrency(3)

type UserAnswers<Value> = {
  /** Data by id, without what hasn't loaded yet. A failed refetch keeps the earlier data. */
  known: ReadonlyMap<number, Value>
  /** True once every query has finished, successfully or not. */
  isAllFetched: boolean
  /** The first failure, if a query has failed. */
  failure?: Failure
}

/** One query for each id, at most three of them at a time. */
export function useUserQueries<Value>(options: UserQueries<Value>): UserAnswers<Value> {
  const { keyOf, load, structuralSharing, during = 'focused', isLasting = false, showsListings } = options
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  const isFocused = useScreenFocus()
  const list = options.ids.join()
  const ids = useMemo(() => (userId && token && list ? list.split(',').map(Number) : []), [userId, token, list])
  const queries = useMemo(
    () =>
      ids.map(id => ({
        queryKey: userKey(userId!, ...keyOf(id)),
        queryFn: ({ signal }: { signal: AbortSignal }) =>
          inTurn(async () => unwrapResult(await load(id, { userId: userId!, token: token! }, signal))),
        staleTime: isLasting ? Infinity : 0,
        meta: { showsListings },
        structuralSharing:
          structuralSharing &&
          ((earlier: unknown, answer: unknown) => structuralSharing(earlier as Value | undefined, answer as Value)),
      })),
    [ids, userId, token, keyOf, load, structuralSharing, isLasting, showsListings],
  )
  const { values, isAllFetched, failure } = useQueries(
    { queries, combine: combine<Value>, subscribed: during === 'mounted' || isFocused },
    queryClient,
  )
  const known = useMemo(
    () => new Map(ids.flatMap((id, index) => (values[index] === undefined ? [] : [[id, values[index]]]))),
    [ids, values],
  )
  return { known, isAllFetched, failure }
}

const combine = <Value>(results: UseQueryResult<Value, Failure>[]) => ({
  values: results.map(({ data }) => data),
  isAllFetched: results.every(({ isFetched }) => isFetched),
  failure: results.find(({ error }) => error)?.error ?? undefined,
})
