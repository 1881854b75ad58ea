import { createLocalLocks } from './localLocks'
import { type BrowserTabs } from './types'

export type * from './types'

// `navigator.locks` is missing over insecure connections.
const works: Pick<BrowserTabs, 'runShared' | 'runExclusive'> = navigator.locks
  ? {
      runShared: (name, work) => navigator.locks.request(name, { mode: 'shared' }, work),
      runExclusive: (name, work) =>
        navigator.locks.request(name, { ifAvailable: true }, async lock => (lock ? work() : null)),
    }
  : createLocalLocks()

export const browserTabs: BrowserTabs = {
  ...works,
  warnBeforeUnload: () => {
    const ask = (event: BeforeUnloadEvent) => event.preventDefault()
    window.addEventListener('beforeunload', ask)
    return () => window.removeEventListener('beforeunload', ask)
  },
}
