import { useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { type Offer } from '@/domain/listing'

import { fetchOwnListings } from './catalogueApi'
import { keepSameList, useMapOffers } from './mapOffers'
import { reuseEqualRecords } from './reuseEqualRecords'

const none: readonly Offer[] = []

/**
 * The signed-in user's listings on the market, also those that the catalogue leaves out. They are read each time the
 * screen gains the focus: he may have ended one meanwhile.
 */
export function useOwnListings(isWanted: boolean) {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  const owner = isWanted && userId && token ? { userId, token } : null
  const [latest, setLatest] = useState({ userId: 0, listings: none })

  useOnFocus(async isCurrent => {
    if (!owner) return
    const answer = await fetchOwnListings(owner.userId, owner.token)
    if (!isCurrent()) return
    setLatest(earlier => {
      const known = earlier.userId === owner.userId ? earlier.listings : none
      const listings = answer ? keepSameList(known, reuseEqualRecords(known, answer)) : known
      return { userId: owner.userId, listings }
    })
  }, owner?.token)

  const isKnown = latest.userId === owner?.userId
  const listings = isKnown ? latest.listings : none
  return {
    ownListingOffers: useMapOffers(listings),
    ownOpenListingCount: listings.length,
    isLoadingOwn: owner !== null && !isKnown,
  }
}
