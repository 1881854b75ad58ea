export { useProfileTabBadgeStore, useUnreadBadgeStore } from './badges'
