export { getActiveContactThreadId, setActiveContactThread, setActiveDealroomContext } from './activeChats'
export * from './contactPush'
export { buildFavoritesPayload } from './favorites'
export { installForegroundNotificationHandler } from './foreground'
export { extractIdFromDeeplink, extractPushDealAndOfferIds, getPushLink, type PushPayload } from './pushPayload'
export {
  promptPushNotificationsForMessagesTab,
  registerPushNotifications,
  syncPushDevicePreferences,
} from './registration'
export { usePushNotifications } from './usePushNotifications'
