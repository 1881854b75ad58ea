export { FAVORITES_STORAGE_KEY } from './profileActions'
export { RADAR_ACTIVE_KEY } from './sessionActions'
export { isSameSession, onUserChange, replaceUser, useAuthStore } from './store'
export { type AccountActionResult, type AuthState } from './types'
