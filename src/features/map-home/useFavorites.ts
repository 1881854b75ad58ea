/*
 * Keeps the ids of the user's favourites and finds the listings behind those that the catalogue
 * lacks. The ids come from storage on focus and from each toggle. Those missing from the catalogue
 * are joined into one string, which starts a lookup, names its result and tells whether that
 * result is still due.
 */
import { useCallback, useEffect, useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { isSameSession, useAuthStore } from '@/core/session'
import { loadFavoriteIds, toggleFavoriteId } from '@/data/favourites'
import { isOfferClosed, type Offer } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { type MapOffer } from '@/features/radar'

import { fetchEveryListing, findOfferById } from './catalogueApi'
import { keepSameList, useMapOffers } from './mapOffers'
import { findMissingIds } from './offerLists'

const MAX_LOOKUPS = 50

/** For a device that can't store the list. */
const keepShown = () => null

/** The user's favourites; they are read each time the screen gains the focus. */
export function useFavoriteIds() {
  const token = useAuthStore(state => state.token)
  const [favoriteIds, setFavoriteIds] = useState<readonly number[]>([])

  useOnFocus(async isCurrent => {
    const ids = await loadFavoriteIds(token).catch(keepShown)
    // A failed read comes as null, so the ids already shown stay instead of turning into an empty
    // list.
    if (ids && isCurrent()) setFavoriteIds(earlier => keepSameList(earlier, ids))
  }, token)

  const toggleFavorite = useCallback(
    async (offerId: number) => {
      haptic('light')
      const change = await toggleFavoriteId(offerId, favoriteIds, token).catch(keepShown)
      if (change && isSameSession(token)) setFavoriteIds(change.ids)
    },
    [favoriteIds, token],
  )

  return { favoriteIds, toggleFavorite }
}

/** The favourites that the catalogue doesn't hold, looked up one after the other. */
export function useExtraFavorites(
  isWanted: boolean,
  favoriteIds: readonly number[],
  catalogOffers: readonly MapOffer[],
) {
  const token = useAuthStore(state => state.token)
  const missing = isWanted ? findMissingIds(favoriteIds, catalogOffers).slice(0, MAX_LOOKUPS) : []
  // A string compares by value, so a new array with the same ids starts no second lookup: 7 and 9
  // give '7,9'.
  const wanted = missing.join()
  const [found, setFound] = useState({ wanted: '', offers: none })

  useEffect(() => {
    let isCurrent = true
    // Splitting '' would give [''], and Number('') is 0, an id that nobody asked for.
    const ids = wanted ? wanted.split(',').map(Number) : []
    void lookUp(ids, token).then(offers => {
      if (isCurrent) setFound({ wanted, offers })
    })
    return () => {
      isCurrent = false
    }
  }, [wanted, token])

  // With '7' found and '7,9' wanted this is true in the very render that brings the 9, before the
  // effect has run.
  return { extraFavoriteOffers: useMapOffers(found.offers), isLookingUp: found.wanted !== wanted }
}

const none: readonly Offer[] = []

async function lookUp(ids: readonly number[], token: string | null): Promise<readonly Offer[]> {
  if (ids.length === 0) return none
  // Not awaited here: each findOfferById gets the same promise, so one request serves the whole
  // loop.
  const everyListing = fetchEveryListing(token)
  const found: Offer[] = []
  for (const id of ids) {
    const offer = await findOfferById(id, token, everyListing)
    if (offer && !isOfferClosed(offer)) found.push(offer)
  }
  return found
}
