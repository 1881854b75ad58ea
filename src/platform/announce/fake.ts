import { createFakeState } from '@/testing/fakes'

import { type Announce, type ReadFrom } from './types'

export type * from './types'

export const fakeAnnounce = createFakeState(() => ({ said: [] as string[], readFrom: [] as Parameters<ReadFrom>[0][] }))

export const announce: Announce = text => void fakeAnnounce.said.push(text)

export const announceAlert = announce

export const readFrom: ReadFrom = view => void fakeAnnounce.readFrom.push(view)
