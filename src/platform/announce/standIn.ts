import { freshState } from '@/testing/standIns'

import { type Announce, type ReadFrom } from './types'

export type * from './types'

export const announceStandIn = freshState(() => ({ said: [] as string[], readFrom: [] as Parameters<ReadFrom>[0][] }))

export const announce: Announce = text => void announceStandIn.said.push(text)

export const announceAlert = announce

export const readFrom: ReadFrom = view => void announceStandIn.readFrom.push(view)
