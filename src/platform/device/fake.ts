import { createFakeState } from '@/testing/fakes'

import { type Device } from './types'

export type * from './types'

/** Tests change its fields directly. */
export const device = createFakeState<Device>(() => ({
  platform: 'android',
  isPhysical: true,
  model: 'Test phone',
  appVersion: '1.0.0',
}))
