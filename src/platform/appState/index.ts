import { AppState as SystemAppState, type AppStateStatus } from 'react-native'

import { type AppState, type AppStatus } from './types'

export type * from './types'

// The system reports nothing yet while the app starts, which is when it is in the foreground.
const toStatus = (status: AppStateStatus): AppStatus =>
  status === 'background' || status === 'inactive' ? status : 'active'

export const appState: AppState = {
  current: () => toStatus(SystemAppState.currentState),
  onChange: listener => {
    const subscription = SystemAppState.addEventListener('change', status => listener(toStatus(status)))
    return () => subscription.remove()
  },
}
