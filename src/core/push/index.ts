export {
  getActiveContactThreadId,
  setActiveContactThread,
  setActiveDealroomContext,
  shouldSuppressContactPushForActiveChat,
  shouldSuppressDealPushForActiveChat,
} from './activeChats'
export * from './contactPush'
export { buildFavoritesPayload, type DevicePreferences, type FavoritesInput, type FavoritesPayload } from './favorites'
export { installForegroundNotificationHandler } from './foreground'
export {
  promptPushNotificationsForMessagesTab,
  registerPushNotifications,
  syncPushDevicePreferences,
} from './registration'
export {
  extractIdFromDeeplink,
  extractPushDealAndOfferIds,
  getPushLink,
  mergePushPayload,
  type PushPayload,
  shouldPrioritizeDealroom,
} from './pushPayload'
export { usePushNotifications } from './usePushNotifications'
