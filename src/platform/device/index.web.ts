import Constants from 'expo-constants'

import { type Device } from './types'

export type * from './types'

export const device: Device = {
  platform: 'web',
  isPhysical: true,
  model: null,
  appVersion: Constants.expoConfig?.version ?? null,
}
