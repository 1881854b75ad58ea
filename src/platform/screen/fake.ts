/*
 * Holds a flag true while the given work runs, and lowers it after failures too.
 */
import { createFakeState } from '@/testing/fakes'

import { type KeepScreenOn } from './types'

export const fakeScreen = createFakeState(() => ({ isKeptOn: false }))

export const keepScreenOn: KeepScreenOn = async work => {
  fakeScreen.isKeptOn = true
  return work().finally(() => (fakeScreen.isKeptOn = false))
}
