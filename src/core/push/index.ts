export { getActiveContactThreadId, setActiveContactThread, setActiveDealroomContext } from './activeChats'
export * from './contactPush'
export { buildFavoritesPayload } from './favorites'
export { installForegroundNotificationHandler } from './foreground'
export {
  promptPushNotificationsForMessagesTab,
  registerPushNotifications,
  syncPushDevicePreferences,
} from './registration'
export { extractIdFromDeeplink, extractPushDealAndOfferIds, getPushLink, type PushPayload } from './pushPayload'
export { usePushNotifications } from './usePushNotifications'
