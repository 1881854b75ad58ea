import { currentSession, queryClient, userKey } from '@/core/query'
import { type Listing } from '@/domain/listing'

import { catalogueKey, ownListingsKey } from './keys'

/** The listing as the map or the user's own list has it; nobody is asked. */
export function knownListing(id: number): Listing | undefined {
  const session = currentSession()
  const keys = [catalogueKey, ...(session ? [userKey(session.userId, ...ownListingsKey)] : [])]
  for (const key of keys) {
    const listing = queryClient.getQueryData<readonly Listing[]>(key)?.find(known => known.id === id)
    if (listing) return listing
  }
}
