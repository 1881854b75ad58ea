import { hashKey, type QueryKey } from '@tanstack/react-query'

import { type Result } from '../api'
import { queryClient, type UserKey } from './client'

const pendingUpdates = new Set<{ hash: string; show: (data: unknown) => unknown }>()

/** Applies the pending optimistic updates to a response, which may be older than they are. */
export function applyOptimisticUpdates<Data>(key: QueryKey, data: Data): Data {
  if (pendingUpdates.size === 0) return data
  const hash = hashKey(key)
  const changes = [...pendingUpdates].filter(change => change.hash === hash)
  return changes.reduce<unknown>((shown, { show }) => show(shown), data) as Data
}

type OptimisticUpdate<Data, Value> = {
  /** The whole key. `useUserQuery` and `userQueryCache` take it without the user. */
  key: UserKey
  /** Must be idempotent: `data` may contain the change already. */
  apply: (data: Data) => Data
  send: () => Promise<Result<Value>>
  /** Merges the service's response to the change. */
  applyResponse: (data: Data, value: Value) => Data
  /** Undoes the change after a failure. */
  rollback: (data: Data) => Data
}

/** Optimistic update. Responses to earlier queries don't overwrite it. */
export async function optimisticUpdate<Data, Value>(changing: OptimisticUpdate<Data, Value>): Promise<Result<Value>> {
  const { key, apply, send, applyResponse, rollback } = changing
  const edit = (how: (data: Data) => Data) =>
    queryClient.setQueryData<Data>(key, data =>
      data === undefined ? undefined : applyOptimisticUpdates(key, how(data)),
    )
  const change = { hash: hashKey(key), show: (data: unknown) => apply(data as Data) }
  pendingUpdates.add(change)
  edit(apply)
  const result = await send()
  pendingUpdates.delete(change)
  edit(data => (result.ok ? applyResponse(data, result.value) : rollback(data)))
  // Also cancels a running fetch, whose response may be older than the change.
  void queryClient.invalidateQueries({ queryKey: key, exact: true })
  return result
}
