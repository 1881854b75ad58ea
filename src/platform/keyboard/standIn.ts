import { act, useSyncExternalStore } from 'react'

import { freshState, makeListeners } from '@/testing/standIns'

import { type Keyboard, type UseKeyboard } from './types'

export type * from './types'

const changes = makeListeners()
const device = freshState(() => ({ keyboard: { isShown: false, height: 0 } as Keyboard }))

export const keyboardStandIn = {
  show: (height = 300) => change({ isShown: true, height }),
  hide: () => change({ isShown: false, height: 0 }),
}

function change(keyboard: Keyboard) {
  device.keyboard = keyboard
  act(changes.call)
}

export const useKeyboard: UseKeyboard = () => useSyncExternalStore(changes.add, () => device.keyboard)
