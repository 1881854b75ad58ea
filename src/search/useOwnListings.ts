import { useEffect, useState } from 'react'

import { useAuthStore } from '@/core/session'
import { type Offer } from '@/domain/offer'

import { fetchOwnListings } from './catalogueApi'
import { useMapOffers } from './mapOffers'

const none: readonly Offer[] = []

/** The signed-in user's listings on the market, also those that the catalogue leaves out. */
export function useOwnListings(isWanted: boolean) {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  /** Null while the service is being asked. */
  const [listings, setListings] = useState<readonly Offer[] | null>(none)

  useEffect(() => {
    if (!isWanted || !userId || !token) return
    let isCurrent = true
    setListings(null)
    void fetchOwnListings(userId, token).then(offers => {
      if (isCurrent) setListings(offers)
    })
    return () => {
      isCurrent = false
      setListings(none)
    }
  }, [isWanted, userId, token])

  return {
    ownListingOffers: useMapOffers(listings ?? none),
    ownOpenListingCount: listings?.length ?? 0,
    isLoadingOwn: listings === null,
  }
}
