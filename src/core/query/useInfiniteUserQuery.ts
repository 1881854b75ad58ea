/*
 * Loads a user's list page by page into the shared query client, under a key that contains the
 * user id. `unwrapResult` throws failures, which is how they reach `state.error` and the polling
 * rule.
 */
import { type QueryKey, useInfiniteQuery } from '@tanstack/react-query'

import { type Result } from '../api'
import { useScreenFocus } from '../hooks'
import { queryClient, userKey } from './client'
import { signedOut, type UserSession, useSession } from './userSession'
import { RETRY_MS, unwrapResult } from './useServiceQuery'

type UserPages<Page> = {
  /** As in `useServiceQuery`. */
  key: QueryKey
  /** The first page has the number 1. */
  load: (page: number, session: UserSession, signal: AbortSignal) => Promise<Result<Page>>
}

/** A paginated list of the signed-in user. `fetchNextPage` loads more. */
export function useInfiniteUserQuery<Page extends { totalPages: number }>({ key, load }: UserPages<Page>) {
  const isFocused = useScreenFocus()
  const session = useSession()
  return useInfiniteQuery(
    {
      queryKey: userKey(session?.userId ?? 0, ...key),
      queryFn: async ({ pageParam, signal }) =>
        unwrapResult(session ? await load(pageParam, session, signal) : signedOut),
      initialPageParam: 1,
      // The count of loaded pages gives the next number: with two of three loaded it is 3, and
      // after the third `undefined` ends the list.
      getNextPageParam: ({ totalPages }, pages) => (pages.length < totalPages ? pages.length + 1 : undefined),
      enabled: session !== null,
      subscribed: isFocused,
      // Polls only while the last error is 'offline'; other failures aren't repeated by this
      // interval.
      refetchInterval: ({ state }) => state.error?.kind === 'offline' && RETRY_MS,
    },
    queryClient,
  )
}
