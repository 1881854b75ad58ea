import Constants from 'expo-constants'
import * as ExpoDevice from 'expo-device'
import { Platform } from 'react-native'

import { type Device } from './types'

export type * from './types'

export const device: Device = {
  platform: Platform.OS === 'ios' || Platform.OS === 'web' ? Platform.OS : 'android',
  isPhysical: ExpoDevice.isDevice,
  model: ExpoDevice.modelName,
  appVersion: Constants.expoConfig?.version ?? null,
}
