import { type Result } from '../api'
import { useAuthStore } from '../session'
import { userKey } from './client'
import { type QueryOptions, useServiceQuery } from './useServiceQuery'

type ViewerQuery<Value> = QueryOptions<Value> & {
  /** `token` is null for guests. */
  load: (token: string | null, signal: AbortSignal) => Promise<Result<Value>>
}

/** A query for guests and users. The response depends on the user, so each user has a cache entry. */
export function useViewerQuery<Value>({ key, load, ...query }: ViewerQuery<Value>) {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  return useServiceQuery<Value>({
    ...query,
    key: userId ? userKey(userId, ...key) : key,
    load: signal => load(token, signal),
  })
}
