import { freshState } from '@/testing/standIns'

import { type Device } from './types'

export type * from './types'

/** Tests change its fields directly. */
export const device = freshState<Device>(() => ({
  platform: 'android',
  isPhysical: true,
  model: 'Test phone',
  systemVersion: '16',
  appVersion: '1.0.0',
}))
