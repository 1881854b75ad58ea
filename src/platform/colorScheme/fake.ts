import { act, useSyncExternalStore } from 'react'

import { createFakeState, makeListeners } from '@/testing/fakes'

import { type ColorScheme, type GetColorScheme, type UseColorScheme } from './types'

export type * from './types'

const changes = makeListeners()
const device = createFakeState(() => ({ scheme: 'light' as ColorScheme }))

export const fakeColorScheme = {
  change: (scheme: ColorScheme) => {
    device.scheme = scheme
    act(changes.call)
  },
}

export const getColorScheme: GetColorScheme = () => device.scheme

export const useColorScheme: UseColorScheme = () => useSyncExternalStore(changes.add, getColorScheme)
