import { type BrowserTabs } from './types'

/** Locks for this tab only. */
export function createLocalLocks(): Pick<BrowserTabs, 'runShared' | 'runExclusive'> {
  // Shared work now running, per name. A count of 0 stays in the map and reads as free.
  const counts = new Map<string, number>()
  const alone = new Map<string, Promise<unknown>>()
  const count = (name: string, change: number) => counts.set(name, (counts.get(name) ?? 0) + change)
  return {
    runShared: async (name, work) => {
      // A failure of the exclusive work belongs to its own caller; here only its end matters.
      await alone.get(name)?.catch(() => {})
      count(name, 1)
      return work().finally(() => count(name, -1))
    },
    runExclusive: async (name, work) => {
      // Exclusive work never queues: it starts at once or not at all.
      if (counts.get(name) || alone.has(name)) return null
      const running = work()
      alone.set(name, running)
      return running.finally(() => alone.delete(name))
    },
  }
}
