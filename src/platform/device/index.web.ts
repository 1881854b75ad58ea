import Constants from 'expo-constants'

import { type Device } from './types'

export type * from './types'

/** Browsers tell little about the device, and nobody needs more of it here. */
export const device: Device = {
  platform: 'web',
  isPhysical: true,
  model: null,
  appVersion: Constants.expoConfig?.version ?? null,
}
