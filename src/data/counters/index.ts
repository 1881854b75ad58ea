export { useProfileTabBadgeStore, useUnreadBadgeStore, useUnreadCount } from './badges'
export { useUnreadCounters } from './useUnreadCounters'
