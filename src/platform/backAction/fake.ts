import { makeListeners } from '@/testing/fakes'

import { type OnBackAction } from './types'

export type * from './types'

const listeners = makeListeners<[], boolean>()

export const fakeBackAction = {
  /** Simulates the back action. Returns false if no listener has handled it. */
  press: () => listeners.list().some(listener => listener()),
}

export const onBackAction: OnBackAction = listeners.add
