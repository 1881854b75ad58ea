import { useMemo } from 'react'

import { request } from '@/core/api'
import { useUserQueries, useViewerQuery } from '@/core/query'
import { type PublicProfile, readPublicProfile } from '@/domain/profiles'

const keyOf = (userId: number) => ['person', userId]

/** With a token, the service leaves out reviews by blocked users. */
const load = (userId: number, { token }: { token: string | null }, signal: AbortSignal) =>
  request(`/api/users/${userId}/public`, { token, signal, read: readPublicProfile })

/**
 * A user's public profile with reviews; null loads nothing. A cached profile shows at once and is refetched. Pages that
 * stay open for long refetch it at each visit, with `during` "focused".
 */
export function usePublicProfile(userId: number | null, during: 'focused' | 'mounted' = 'mounted') {
  return useViewerQuery<PublicProfile>({
    key: keyOf(userId ?? 0),
    load: (token, signal) => load(userId!, { token }, signal),
    during,
    enabled: userId !== null && userId > 0,
  })
}

/** Names for records that contain only user ids. Each is loaded once. */
export function usePersonNames(userIds: readonly number[]): ReadonlyMap<number, string> {
  const { known } = useUserQueries<PublicProfile>({ ids: userIds, keyOf, load, isLasting: true })
  return useMemo(() => new Map([...known].map(([id, { user }]) => [id, user.name])), [known])
}
