import { makeOneWindow } from './oneWindow'
import { type Windows } from './types'

export type * from './types'

export const windows: Windows = { ...makeOneWindow(), askBeforeLeaving: () => () => {} }
