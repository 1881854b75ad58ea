import { useDeferredValue, useMemo } from 'react'

import { type Failure } from '@/core/api'
import { useAuthStore } from '@/core/session'
import { isOnMarket, useCatalogue, useMarket, useNewestListings, useOwnListings } from '@/data/catalogue'
import { useFavoriteIds } from '@/data/favourites'
import { useMoneyContext } from '@/data/money'
import { isOnMap, type Listing, type MapListing } from '@/domain/listing'
import { useRadarStore } from '@/features/radar'
import { createPageContext } from '@/ui'

import { chooseVisible, findFavorites, joinLists, type ListView } from './chooseListings'
import { useHome } from './homeStore'
import { useExtraFavorites } from './useExtraFavorites'

/** The listings that stand on the map and as cards, and why they are as they are. */
export type HomeListings = {
  view: ListView
  visible: readonly MapListing[]
  /** Nothing is known yet, or more may be about to come. */
  isLooking: boolean
  /** Why there is nothing in the catalogue. */
  failure: Failure | null
  /** Own listings on the market, also those that have no place on the map. */
  ownCount: number
  favoriteCount: number
  /** All that is on the market, and what of it the user may want: no own listings, and none of blocked people. */
  catalogue: readonly Listing[]
  others: readonly Listing[]
  reload: () => Promise<unknown>
}

export const [HomeListingsContext, useHomeListings] = createPageContext<HomeListings>('the map screen')

/** Where the chosen listing stands now, since lists change under it; -1 when it has gone. Without a choice, the first. */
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

/** For the screen itself; its pieces ask `useHomeListings`. */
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
  // A large market is laid out piece by piece, while the screen goes on moving.
  const catalogue = useDeferredValue(known)
  const { all, own, others, othersOnMap } = useMarket(catalogue)
  const matchIds = useRadarStore(state => state.shownMatchIds)
  const favoriteIds = useFavoriteIds()

  const ownListings = useOwnListings({ enabled: view === 'MINE' })
  const { data: ownAnswer } = ownListings
  const ownOnMarket = useMemo(() => ownAnswer?.filter(isOnMarket) ?? none, [ownAnswer])
  const extra = useExtraFavorites(view === 'FAVORITES' ? favoriteIds : noIds, catalogue)

  // Around the user's position a heart changes no list.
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
  // In an empty list only those of blocked people are missing that the catalogue holds: they are neither late nor gone.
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
