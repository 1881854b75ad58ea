import { request } from '@/core/api'
import { userQueryCache, type UserSession, useUserQuery } from '@/core/query'
import { asRecord, type JsonRecord } from '@/core/read'
import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'

const lengthOf = (...lists: unknown[]) => lists.find(Array.isArray)?.length ?? 0

/** Items that wait for an administrator. */
const queues = {
  offers: {
    path: 'offers?status=PENDING',
    count: ({ offers, data, items }: JsonRecord) => lengthOf(offers, data, items),
  },
  verifications: {
    path: 'legal-verification?status=PENDING',
    count: ({ items }: JsonRecord) => lengthOf(items),
  },
  reports: {
    path: 'reports?status=PENDING&targetType=ALL',
    count: ({ counts }: JsonRecord) => Number(asRecord(counts).pending) || 0,
  },
}

export type AdminQueue = keyof typeof queues

const KEY = 'admin-queue'

/** Number of items in each queue; undefined until loaded. A failed request keeps the last number. */
export function useAdminQueues(): Record<AdminQueue, number | undefined> {
  return { offers: useQueue('offers'), verifications: useQueue('verifications'), reports: useQueue('reports') }
}

function useQueue(name: AdminQueue): number | undefined {
  const isAdmin = useAuthStore(({ user }) => isAdministrator(user))
  const { data } = useUserQuery({
    key: [KEY, name],
    load: ({ token }: UserSession, signal) =>
      request(`/api/mobile/v1/admin/${queues[name].path}`, {
        token,
        signal,
        headers: { 'Cache-Control': 'no-cache' },
        read: answer => queues[name].count(asRecord(answer)),
      }),
    during: 'mounted',
    enabled: isAdmin,
  })
  return isAdmin ? data : undefined
}

/** Sum of all queues; 0 unless the user is an administrator. */
export const useAdminAttention = (): number =>
  Object.values(useAdminQueues()).reduce<number>((sum, count = 0) => sum + count, 0)

/** Refetches the counts, after a decision or a notification about new items. */
export const refetchAdminQueues = () => void userQueryCache(KEY).invalidate()
