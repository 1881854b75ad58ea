import { createLocalLocks } from './localLocks'
import { type BrowserTabs } from './types'

export type * from './types'

export const browserTabs: BrowserTabs = { ...createLocalLocks(), warnBeforeUnload: () => () => {} }
