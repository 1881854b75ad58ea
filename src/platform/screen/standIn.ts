/*
 * Lets tests see whether work is under way; the work's own outcome passes through unchanged.
 */
import { freshState } from '@/testing/standIns'

import { type KeepScreenOn } from './types'

export const screenStandIn = freshState(() => ({ isKeptOn: false }))

export const keepScreenOn: KeepScreenOn = async work => {
  screenStandIn.isKeptOn = true
  return work().finally(() => (screenStandIn.isKeptOn = false))
}
