export { useProfileTabBadgeStore, useUnreadBadgeStore } from './badges'
export { useUnreadCounters } from './useUnreadCounters'
