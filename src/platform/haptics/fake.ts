import { createFakeState } from '@/testing/fakes'

import { type Haptic, type HapticKind } from './types'

export type * from './types'

export const fakeHaptics = createFakeState(() => ({ felt: [] as HapticKind[] }))

export const haptic: Haptic = kind => void fakeHaptics.felt.push(kind)
