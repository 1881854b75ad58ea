import { request } from '@/core/api'
import { userQueryCache, type UserSession, useUserQuery } from '@/core/query'
import { asRecord, type JsonRecord } from '@/core/read'
import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'

const lengthOf = (...lists: unknown[]) => lists.find(Array.isArray)?.length ?? 0

/** What waits for an administrator. */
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

/** How much waits in each queue; undefined until it is known. A failed count leaves the last one. */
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

/** The sum of all queues; 0 for everybody who is no administrator. */
export const useAdminAttention = (): number =>
  Object.values(useAdminQueues()).reduce<number>((sum, count = 0) => sum + count, 0)

/** Counts anew, after an administrator has decided something or a notification says that more has come. */
export const refetchAdminQueues = () => void userQueryCache(KEY).invalidate()
