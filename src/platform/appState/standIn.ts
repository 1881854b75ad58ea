import { act } from 'react'

import { freshState, makeListeners } from '@/testing/standIns'

import { type AppState, type AppStatus } from './types'

export type * from './types'

const changes = makeListeners<[AppStatus]>()
const device = freshState(() => ({ status: 'active' as AppStatus }))

export const appStateStandIn = {
  change: (status: AppStatus) => {
    device.status = status
    act(() => changes.call(status))
  },
}

export const appState: AppState = { current: () => device.status, onChange: changes.add }
