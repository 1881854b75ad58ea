import { useMemo } from 'react'

import { request } from '@/core/api'
import { useUserQueries, useViewerQuery } from '@/core/query'
import { type PublicProfile, readPublicProfile } from '@/domain/profiles'

const keyOf = (userId: number) => ['person', userId]

/** For a signed-in reader the service leaves out what blocked people wrote. */
const load = (userId: number, { token }: { token: string | null }, signal: AbortSignal) =>
  request(`/api/users/${userId}/public`, { token, signal, read: readPublicProfile })

/**
 * What everybody may know of a person, with the reviews. What one card has read, the next one shows at once, and reads it
 * again; null asks for nobody. What stands on a page for long is asked for at each visit, when `during` is "focused".
 */
export function usePublicProfile(userId: number | null, during: 'focused' | 'mounted' = 'mounted') {
  return useViewerQuery<PublicProfile>({
    key: keyOf(userId ?? 0),
    load: (token, signal) => load(userId!, { token }, signal),
    during,
    enabled: userId !== null && userId > 0,
  })
}

/** The names of people whom some record names by their id alone. Each is asked for once. */
export function usePersonNames(userIds: readonly number[]): ReadonlyMap<number, string> {
  const { known } = useUserQueries<PublicProfile>({ ids: userIds, keyOf, load, isLasting: true })
  return useMemo(() => new Map([...known].map(([id, { user }]) => [id, user.name])), [known])
}
