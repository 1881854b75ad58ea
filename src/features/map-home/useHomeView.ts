import { useCallback, useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { type TabScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { type AdvancedFilters, DEFAULT_ADVANCED_FILTERS, isAdvancedSearchActive } from '@/features/radar'

import { type ListView } from './offerLists'
import { type FavoritesScope } from './scopes'

export type HomeView = ReturnType<typeof useHomeView>

export type MapTabProps = Pick<TabScreenProps<'Radar'>, 'navigation'> &
  Pick<TabScreenProps<'Radar' | 'Ulubione'>, 'route'>

/** What the screen shows, as its tab, a notification and the user have chosen. */
export function useHomeView({ navigation, route }: MapTabProps) {
  const { favoritesOnly = false, favoritesScope: tabScope = 'MINE', radarFocus } = route.params ?? {}
  const isRadarActive = useAuthStore(state => state.isRadarActive)
  const [favoritesScope, setFavoritesScope] = useState<FavoritesScope>(tabScope)
  const [radarMatchesFocus, setRadarMatchesFocus] = useState(false)
  const [appliedAdvancedFilters, setAppliedAdvancedFilters] = useState<AdvancedFilters>(DEFAULT_ADVANCED_FILTERS)
  const [pendingSearchFit, setPendingSearchFit] = useState(false)
  const advancedFiltersActive = isAdvancedSearchActive(appliedAdvancedFilters)

  // After a cold start the radar is switched on a little later than the tapped notification arrives here.
  const isAskedForMatches = radarFocus === 'matches' && isRadarActive
  useOnFocus(() => {
    setFavoritesScope(tabScope)
    if (!isAskedForMatches) return
    setRadarMatchesFocus(true)
    // Used up: coming back to the tab asks for nothing.
    navigation.setParams({ radarFocus: undefined })
  }, `${tabScope} ${isAskedForMatches}`)

  const canFocusMatches = isRadarActive && !favoritesOnly && !advancedFiltersActive
  if (radarMatchesFocus && !canFocusMatches) setRadarMatchesFocus(false)

  const applySearch = useCallback((filters: AdvancedFilters) => {
    setAppliedAdvancedFilters(filters)
    setPendingSearchFit(true)
  }, [])

  const listView: ListView = favoritesOnly ? favoritesScope : radarMatchesFocus ? 'MATCHES' : 'MARKET'

  return {
    listView,
    /** The half of the favourites view that is shown; null in the radar's tab. */
    scope: favoritesOnly ? favoritesScope : null,
    setFavoritesScope,
    setRadarMatchesFocus,
    appliedAdvancedFilters,
    advancedFiltersActive,
    applySearch,
    pendingSearchFit,
    setPendingSearchFit,
  }
}
