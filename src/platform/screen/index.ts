import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'

import { type KeepScreenOn } from './types'

export const keepScreenOn: KeepScreenOn = async work => {
  // Some browsers can't. That is no reason to stop the work, nor to wait with it.
  const isOn = activateKeepAwakeAsync()
  isOn.catch(() => {})
  try {
    return await work()
  } finally {
    isOn.then(() => deactivateKeepAwake()).catch(() => {})
  }
}
