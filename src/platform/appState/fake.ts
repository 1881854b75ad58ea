import { act } from 'react'

import { createFakeState, makeListeners } from '@/testing/fakes'

import { type AppState, type AppStatus } from './types'

export type * from './types'

const changes = makeListeners<[AppStatus]>()
const device = createFakeState(() => ({ status: 'active' as AppStatus }))

export const fakeAppState = {
  change: (status: AppStatus) => {
    device.status = status
    act(() => changes.call(status))
  },
}

export const appState: AppState = { current: () => device.status, onChange: changes.add }
