import { freshState } from '@/testing/standIns'

import { type Device } from './types'

export type * from './types'

/** Tests change its fields directly. */
export const device = freshState<Device>(() => ({
  platform: 'android',
  isPhysical: true,
  model: 'Test phone',
  appVersion: '1.0.0',
}))
