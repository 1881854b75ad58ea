import { create } from 'zustand'

const useWork = create<{ names: readonly string[] }>()(() => ({ names: [] }))

/** Until the lists show what became of it: whoever taps again would do it to somebody a second time. */
export const useIsInFlight = (name: string): boolean => useWork(({ names }) => names.includes(name))

/** Null while work of this name is under way already. */
export async function runUnlessInFlight<Value>(name: string, work: () => Promise<Value>): Promise<Value | null> {
  if (useWork.getState().names.includes(name)) return null
  useWork.setState(({ names }) => ({ names: [...names, name] }))
  return work().finally(() => useWork.setState(({ names }) => ({ names: names.filter(other => other !== name) })))
}
