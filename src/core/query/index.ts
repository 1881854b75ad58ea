export { pauseQueriesWithApp, queryClient, userKey } from './client'
export { keepRecordsById, keepSameList } from './keepRecords'
export { type UserSession, useServiceQuery, useUserQuery, valueOf } from './useServiceQuery'
