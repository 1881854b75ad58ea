import { createFakeState } from '@/testing/fakes'

import { createLocalLocks } from './localLocks'
import { type BrowserTabs } from './types'

export type * from './types'

const here = createLocalLocks()

export const fakeBrowserTabs = createFakeState(() => ({
  /** Another window is at the works with these names. */
  busyElsewhere: [] as string[],
  /** How many want the browser to ask. */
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
