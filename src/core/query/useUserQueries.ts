import { type QueryKey, useQueries, type UseQueryResult } from '@tanstack/react-query'
import { useMemo } from 'react'

import { type Failure, type Result } from '../api'
import { useScreenFocus } from '../hooks'
import { useAuthStore } from '../session'
import { queryClient, userKey } from './client'
import { limitConcurrency } from './limitConcurrency'
import { unwrapResult } from './useServiceQuery'
import { type UserSession } from './userSession'

type UserQueries<Value> = {
  ids: readonly number[]
  /** The same functions at every drawing, or everything is asked anew. */
  keyOf: (id: number) => QueryKey
  load: (id: number, session: UserSession, signal: AbortSignal) => Promise<Result<Value>>
  structuralSharing?: (earlier: Value | undefined, answer: Value) => Value
  /** As in `useServiceQuery`. */
  during?: 'focused' | 'mounted'
  /** What is known is never asked for again. */
  isLasting?: boolean
  showsListings?: boolean
}

/** Phones and browsers keep five or six connections to a service, and others need some of them. */
const inTurn = limitConcurrency(3)

type UserAnswers<Value> = {
  /** What isn't known yet is missing; a failed load keeps what was there. */
  known: ReadonlyMap<number, Value>
  /** The service has been asked for everything, also for what it didn't give. */
  hasAskedAll: boolean
  /** Why it didn't give something. */
  failure?: Failure
}

/** The same question about many things. */
export function useUserQueries<Value>(asking: UserQueries<Value>): UserAnswers<Value> {
  const { keyOf, load, structuralSharing, during = 'focused', isLasting = false, showsListings } = asking
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  const isFocused = useScreenFocus()
  const list = asking.ids.join()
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
  const { values, hasAskedAll, failure } = useQueries(
    { queries, combine: combine<Value>, subscribed: during === 'mounted' || isFocused },
    queryClient,
  )
  const known = useMemo(
    () => new Map(ids.flatMap((id, index) => (values[index] === undefined ? [] : [[id, values[index]]]))),
    [ids, values],
  )
  return { known, hasAskedAll, failure }
}

const combine = <Value>(results: UseQueryResult<Value, Failure>[]) => ({
  values: results.map(({ data }) => data),
  hasAskedAll: results.every(({ isFetched }) => isFetched),
  failure: results.find(({ error }) => error)?.error ?? undefined,
})
