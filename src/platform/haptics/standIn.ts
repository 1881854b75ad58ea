import { freshState } from '@/testing/standIns'

import { type Haptic, type HapticKind } from './types'

export type * from './types'

export const hapticsStandIn = freshState(() => ({ felt: [] as HapticKind[] }))

export const haptic: Haptic = kind => void hapticsStandIn.felt.push(kind)
