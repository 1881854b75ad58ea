/*
 * Gathers listings from the catalogue, the user's own list and the favourites, sorts them into
 * four lists and lets chooseVisibleOffers pick what the present view shows. Own listings and
 * missing favourites are requested only in the view that needs them. The lists are memoized one
 * upon the other, so an unchanged source leaves the result the same array.
 */
import { useMemo } from 'react'

import { useAuthStore } from '@/core/session'
import { useBlockedUsersStore } from '@/data/blocks'
import { useMoneyContext } from '@/data/money'
import { type MapPoint } from '@/platform/map'

import { chooseVisibleOffers, findFavoriteOffers, findOtherOffers, findOwnListings } from './offerLists'
import { useCatalogue } from './useCatalogue'
import { useExtraFavorites, useFavoriteIds } from './useFavorites'
import { type HomeView } from './useHomeView'
import { useOwnListings } from './useOwnListings'
import { useRadarMatches } from './useRadarMatches'

/** The listings of the screen: where they come from, and which of them the present view shows. */
export function useOfferLists({ listView, appliedAdvancedFilters }: HomeView, userLocation: MapPoint | null) {
  const userId = useAuthStore(state => state.user?.id)
  const blockedIds = useBlockedUsersStore(state => state.blockedIds)
  const { rate } = useMoneyContext()

  const catalogue = useCatalogue()
  const { catalogOffers } = catalogue
  const { favoriteIds, toggleFavorite } = useFavoriteIds()
  // In other views the hook has no owner, so ownOpenListingCount is 0 there, whatever the user has
  // on the market.
  const { ownListingOffers, ownOpenListingCount, isLoadingOwn } = useOwnListings(listView === 'MINE')
  const { extraFavoriteOffers, isLookingUp } = useExtraFavorites(listView === 'FAVORITES', favoriteIds, catalogOffers)

  const otherOffers = useMemo(
    () => findOtherOffers(catalogOffers, { userId, blockedIds }),
    [catalogOffers, userId, blockedIds],
  )
  // Runs in each view, not just for 'MATCHES', because the hook also reports the matches to the
  // radar's store.
  const radarMatches = useRadarMatches(otherOffers, catalogue.hasCatalogue)
  const ownListings = useMemo(
    () => findOwnListings(catalogOffers, ownListingOffers, { userId, blockedIds }),
    [catalogOffers, ownListingOffers, userId, blockedIds],
  )
  const favoriteOffers = useMemo(
    () => findFavoriteOffers(catalogOffers, extraFavoriteOffers, favoriteIds, blockedIds),
    [catalogOffers, extraFavoriteOffers, favoriteIds, blockedIds],
  )
  // The identity of this array matters: useCameraFits has it as a dependency, and while matches
  // are shown a new array gives a haptic tick and moves the camera back to the start.
  const visibleOffers = useMemo(
    () =>
      chooseVisibleOffers(
        { view: listView, filters: appliedAdvancedFilters, eurPlnRate: rate, userLocation },
        { ownListings, otherOffers, favoriteOffers, radarMatches },
      ),
    [listView, appliedAdvancedFilters, rate, userLocation, ownListings, otherOffers, favoriteOffers, radarMatches],
  )

  return {
    ...catalogue,
    favoriteIds,
    toggleFavorite,
    ownOpenListingCount,
    radarMatches,
    visibleOffers,
    /** More listings may be about to come. */
    isStillLooking: isLookingUp || isLoadingOwn,
  }
}
