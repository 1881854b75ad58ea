import { createContext, useContext } from 'react'
import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'

import { type AdvancedFilters, DEFAULT_ADVANCED_FILTERS, isAdvancedSearchActive } from '@/features/radar'

import { type FavoritesScope } from '../scopes'

/** What the user has chosen on the map screen. What follows from it stands in `HomeListings`. */
type HomeState = {
  /** The half of the favourites view that is shown; null in the radar's tab. */
  scope: FavoritesScope | null
  /** Only the radar's matches are listed. */
  showsMatches: boolean
  search: AdvancedFilters
  /** The marker and card before the user; null for the first one. Lists change, so it is never a place in one. */
  selectedId: number | null
  /** Counts the lists that were put before the user: each is shown from its start. */
  listsShown: number
}

export type HomeStore = ReturnType<typeof createHomeStore>

/** One for each tab of the map screen. */
export function createHomeStore(scope: FavoritesScope | null) {
  const store = createStore<HomeState>()(() => ({
    scope,
    showsMatches: false,
    search: DEFAULT_ADVANCED_FILTERS,
    selectedId: null,
    listsShown: scope ? 1 : 0,
  }))
  const showList = (change: Partial<HomeState>) =>
    store.setState(({ listsShown }) => ({ ...change, selectedId: null, listsShown: listsShown + 1 }))

  return {
    ...store,
    select: (selectedId: number | null) => store.setState({ selectedId }),
    showScope: (next: FavoritesScope) => {
      if (store.getState().scope !== next) showList({ scope: next })
    },
    showMatches: () => {
      const { scope, search } = store.getState()
      if (!scope && !isAdvancedSearchActive(search)) showList({ showsMatches: true })
    },
    showMarket: () => store.setState({ showsMatches: false, selectedId: null }),
    applySearch: (search: AdvancedFilters) => showList({ search, showsMatches: false }),
  }
}

export const HomeStoreContext = createContext<HomeStore | null>(null)

export function useHomeStore(): HomeStore {
  const store = useContext(HomeStoreContext)
  if (!store) throw new Error('Only pieces of the map screen may ask for its state')
  return store
}

/** A piece of the screen is drawn again only when what it reads here has changed. */
export const useHome = <Value>(select: (state: HomeState) => Value): Value => useStore(useHomeStore(), select)
