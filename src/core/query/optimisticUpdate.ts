import { hashKey, type QueryKey } from '@tanstack/react-query'

import { type Result } from '../api'
import { queryClient } from './client'

const underWay = new Set<{ hash: string; show: (data: unknown) => unknown }>()

/** The answer with what the user has changed since: the service may not have heard of it when it was asked. */
export function applyOptimisticUpdates<Data>(key: QueryKey, data: Data): Data {
  if (underWay.size === 0) return data
  const hash = hashKey(key)
  const changes = [...underWay].filter(change => change.hash === hash)
  return changes.reduce<unknown>((shown, { show }) => show(shown), data) as Data
}

type Changing<Data, Value> = {
  key: QueryKey
  /** May be asked to show what is shown already. */
  apply: (data: Data) => Data
  send: () => Promise<Result<Value>>
  /** Puts in what the service made of it. */
  applyResponse: (data: Data, value: Value) => Data
  /** Takes it back after a failure. */
  rollback: (data: Data) => Data
}

/** Shows a change while the service is still being told of it. No older answer takes it off the screen again. */
export async function optimisticUpdate<Data, Value>(changing: Changing<Data, Value>): Promise<Result<Value>> {
  const { key, apply, send, applyResponse, rollback } = changing
  const edit = (how: (data: Data) => Data) =>
    queryClient.setQueryData<Data>(key, data =>
      data === undefined ? undefined : applyOptimisticUpdates(key, how(data)),
    )
  const change = { hash: hashKey(key), show: (data: unknown) => apply(data as Data) }
  underWay.add(change)
  edit(apply)
  const result = await send()
  underWay.delete(change)
  edit(data => (result.ok ? applyResponse(data, result.value) : rollback(data)))
  // This also gives up an answer that is on its way from before.
  void queryClient.invalidateQueries({ queryKey: key, exact: true })
  return result
}
