import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'

import { type KeepScreenOn } from './types'

let works = 0

export const keepScreenOn: KeepScreenOn = async work => {
  // With one name for all, the end of the first would let the screen go dark under the others.
  const name = `work-${(works += 1)}`
  // Some browsers can't. That is no reason to stop the work, nor to wait with it.
  const isOn = activateKeepAwakeAsync(name)
  isOn.catch(() => {})
  try {
    return await work()
  } finally {
    isOn.then(() => deactivateKeepAwake(name)).catch(() => {})
  }
}
