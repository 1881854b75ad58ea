import { act, useSyncExternalStore } from 'react'

import { freshState, makeListeners } from '@/testing/standIns'

import { type ColorScheme, type GetColorScheme, type UseColorScheme } from './types'

export type * from './types'

const changes = makeListeners()
const device = freshState(() => ({ scheme: 'light' as ColorScheme }))

export const colorSchemeStandIn = {
  change: (scheme: ColorScheme) => {
    device.scheme = scheme
    act(changes.call)
  },
}

export const getColorScheme: GetColorScheme = () => device.scheme

export const useColorScheme: UseColorScheme = () => useSyncExternalStore(changes.add, getColorScheme)
