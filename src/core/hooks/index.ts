export { beginInteraction, runAfterInteractions } from './interactions'
export { type IsCurrent, useOnFocus } from './useOnFocus'
export { type PollingOptions, usePolling } from './usePolling'
export { useScreenFocus } from './useScreenFocus'
