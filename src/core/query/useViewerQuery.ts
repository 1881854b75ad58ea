import { type Result } from '../api'
import { useAuthStore } from '../session'
import { userKey } from './client'
import { type Asking, useServiceQuery } from './useServiceQuery'

type ViewerQuery<Value> = Asking<Value> & {
  /** Without a token for a guest. */
  load: (token: string | null, signal: AbortSignal) => Promise<Result<Value>>
}

/** An answer that guests get too, and that says something about whoever reads it: that part goes with the user. */
export function useViewerQuery<Value>({ key, load, ...query }: ViewerQuery<Value>) {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  return useServiceQuery<Value>({
    ...query,
    key: userId ? userKey(userId, ...key) : key,
    load: signal => load(token, signal),
  })
}
