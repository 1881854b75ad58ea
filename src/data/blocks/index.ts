export { type BlockResult, useBlockedUsersStore } from './blockedUsers'
export { type BlockedUserSummary } from './readBlocks'
