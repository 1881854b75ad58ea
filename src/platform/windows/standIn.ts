import { freshState } from '@/testing/standIns'

import { makeOneWindow } from './oneWindow'
import { type Windows } from './types'

export type * from './types'

const here = makeOneWindow()

export const windowsStandIn = freshState(() => ({
  /** Another window is at the works with these names. */
  busyElsewhere: [] as string[],
  /** How many want the browser to ask. */
  reasonsToAsk: 0,
}))

export const windows: Windows = {
  runBeside: here.runBeside,
  runAlone: async (name, work) => (windowsStandIn.busyElsewhere.includes(name) ? null : here.runAlone(name, work)),
  askBeforeLeaving: () => {
    windowsStandIn.reasonsToAsk += 1
    return () => void (windowsStandIn.reasonsToAsk -= 1)
  },
}
