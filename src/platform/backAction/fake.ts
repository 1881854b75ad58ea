import { makeListeners } from '@/testing/fakes'

import { type OnBackAction } from './types'

export type * from './types'

const listeners = makeListeners<[], boolean>()

export const fakeBackAction = {
  /** The user goes back; false when nobody dealt with it. */
  press: () => listeners.list().some(listener => listener()),
}

export const onBackAction: OnBackAction = listeners.add
