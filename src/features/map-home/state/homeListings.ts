import { useDeferredValue, useMemo } from 'react'

import { type Failure } from '@/core/api'
import { useAuthStore } from '@/core/session'
import { isOnMarket, useCatalogue, useMarket, useNewestListings, useOwnListings } from '@/data/catalogue'
import { useFavoriteIds } from '@/data/favorites'
import { useMoneyContext } from '@/data/money'
import { isOnMap, type Listing, type MapListing } from '@/domain/listing'
import { useRadarStore } from '@/features/radar'
import { createPageContext } from '@/ui'

import { chooseVisible, findFavorites, joinLists, type ListView } from './chooseListings'
import { useHome } from './homeStore'
import { useExtraFavorites } from './useExtraFavorites'

/** The listings on the map and the cards, with the reasons for an empty list. */
export type HomeListings = {
  view: ListView
  visible: readonly MapListing[]
  /** The first data is loading, or more may follow. */
  isLooking: boolean
  /** Why the catalogue is empty. */
  failure: Failure | null
  /** Own listings on the market, including those without a position on the map. */
  ownCount: number
  favoriteCount: number
  /** `catalogue` is the whole market. `others` leaves out own listings and those of blocked users. */
  catalogue: readonly Listing[]
  others: readonly Listing[]
  reload: () => Promise<unknown>
}

export const [HomeListingsContext, useHomeListings] = createPageContext<HomeListings>('the map screen')

/** Returns the index of the selected listing, or -1 if it has gone. 0 if none is selected. */
export function useSelectedIndex(): number {
  const { visible } = useHomeListings()
  const selectedId = useHome(state => state.selectedId)
  return useMemo(
    () => (selectedId === null ? 0 : visible.findIndex(({ id }) => id === selectedId)),
    [visible, selectedId],
  )
}

const none: readonly Listing[] = []
const noIds: readonly number[] = []

/** Used only by the screen. Its components read the result from `useHomeListings`. */
export function useChosenListings(): HomeListings {
  const scope = useHome(state => state.scope)
  const search = useHome(state => state.search)
  const position = useHome(state => state.position)
  const isRadarActive = useAuthStore(state => state.isRadarActive)
  const showsMatches = useHome(state => state.showsMatches) && isRadarActive && !scope
  const view: ListView = scope ?? (showsMatches ? 'MATCHES' : 'MARKET')
  const { rate } = useMoneyContext()

  const { data, error, isPending, refetch } = useCatalogue()
  const newest = useNewestListings(state => state.listings)
  const known = data ?? (view === 'MARKET' ? newest : undefined)
  // Deferred, so that the screen stays responsive while a large market is processed.
  const catalogue = useDeferredValue(known)
  const { all, own, others, othersOnMap } = useMarket(catalogue)
  const matchIds = useRadarStore(state => state.shownMatchIds)
  const favoriteIds = useFavoriteIds()

  const ownListings = useOwnListings({ enabled: view === 'MINE' })
  const { data: ownAnswer } = ownListings
  const ownOnMarket = useMemo(() => ownAnswer?.filter(isOnMarket) ?? none, [ownAnswer])
  const extra = useExtraFavorites(view === 'FAVORITES' ? favoriteIds : noIds, catalogue)

  // With a known position, the market view adds no favorites, so it isn't computed again when they change.
  const hearts = view === 'MARKET' && position ? noIds : favoriteIds
  const visible = useMemo(() => {
    const matches = new Set(matchIds)
    return chooseVisible(
      { view, search, eurPlnRate: rate, position },
      {
        own: () => joinLists(own, ownOnMarket).filter(isOnMap),
        others: () => othersOnMap,
        favorites: () => findFavorites([...all, ...extra.listings], hearts),
        matches: () => othersOnMap.filter(({ id }) => matches.has(id)),
      },
    )
  }, [view, search, rate, position, own, ownOnMarket, othersOnMap, all, extra.listings, hearts, matchIds])

  const isLooking = isPending || catalogue !== known || (view === 'MINE' && ownListings.isLoading) || extra.isLooking
  const failure = catalogue?.length ? null : error
  const ownCount = ownOnMarket.length
  // If an empty list lacks favorites that the catalogue contains, their owners are blocked. These don't count.
  const hiddenCount = visible.length > 0 ? 0 : findFavorites(catalogue ?? none, favoriteIds).length
  const favoriteCount = favoriteIds.length - hiddenCount
  return useMemo(
    () => ({
      view,
      visible,
      isLooking,
      failure,
      ownCount,
      favoriteCount,
      others,
      catalogue: catalogue ?? none,
      reload: () => refetch(),
    }),
    [view, visible, isLooking, failure, ownCount, favoriteCount, others, catalogue, refetch],
  )
}
