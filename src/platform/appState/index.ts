import { AppState as SystemAppState, type AppStateStatus } from 'react-native'

import { type AppState, type AppStatus } from './types'

export type * from './types'

// While the app starts in the foreground, React Native reports no status yet.
const toStatus = (status: AppStateStatus): AppStatus =>
  status === 'background' || status === 'inactive' ? status : 'active'

export const appState: AppState = {
  current: () => toStatus(SystemAppState.currentState),
  onChange: listener => {
    const subscription = SystemAppState.addEventListener('change', status => listener(toStatus(status)))
    return () => subscription.remove()
  },
}
