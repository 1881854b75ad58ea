import { createFakeState } from '@/testing/fakes'

import { createLocalLocks } from './localLocks'
import { type BrowserTabs } from './types'

export type * from './types'

const here = createLocalLocks()

export const fakeBrowserTabs = createFakeState(() => ({
  /** Names of the locks that another tab holds. */
  busyElsewhere: [] as string[],
  /** Number of active `warnBeforeUnload` calls. */
  reasonsToAsk: 0,
}))

export const browserTabs: BrowserTabs = {
  runShared: here.runShared,
  runExclusive: async (name, work) =>
    fakeBrowserTabs.busyElsewhere.includes(name) ? null : here.runExclusive(name, work),
  warnBeforeUnload: () => {
    fakeBrowserTabs.reasonsToAsk += 1
    return () => void (fakeBrowserTabs.reasonsToAsk -= 1)
  },
}
