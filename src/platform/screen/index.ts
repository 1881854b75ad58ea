import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'

import { type KeepScreenOn } from './types'

let works = 0

export const keepScreenOn: KeepScreenOn = async work => {
  // One name for each work: with a shared one, the end of the first would let the screen turn off during the others.
  const name = `work-${(works += 1)}`
  // Neither awaited nor required: some browsers don't support it.
  const isOn = activateKeepAwakeAsync(name)
  isOn.catch(() => {})
  try {
    return await work()
  } finally {
    isOn.then(() => deactivateKeepAwake(name)).catch(() => {})
  }
}
