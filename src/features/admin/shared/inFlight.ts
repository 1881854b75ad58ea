import { create } from 'zustand'

const useWork = create<{ names: readonly string[] }>()(() => ({ names: [] }))

/** True until the lists show the result: a second tap would repeat the action. */
export const useIsInFlight = (name: string): boolean => useWork(({ names }) => names.includes(name))

/** Null if work of this name is already in flight. */
export async function runUnlessInFlight<Value>(name: string, work: () => Promise<Value>): Promise<Value | null> {
  if (useWork.getState().names.includes(name)) return null
  useWork.setState(({ names }) => ({ names: [...names, name] }))
  return work().finally(() => useWork.setState(({ names }) => ({ names: names.filter(other => other !== name) })))
}
