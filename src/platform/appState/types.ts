/**
 * Describes the app's status and its changes; onChange returns the function that unsubscribes.
 */
export type AppStatus = 'active' | 'inactive' | 'background'

export type AppState = {
  current: () => AppStatus
  onChange: (listener: (status: AppStatus) => void) => () => void
}
