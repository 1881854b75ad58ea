import { useEffect } from 'react'

import { useOnFocus } from '@/core/hooks'
import { useAuthStore } from '@/core/session'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { useHomeStore } from './homeStore'

type RouteParamsOptions = Pick<RadarHomeProps, 'navigation' | 'route'> & { isTabOpen: boolean }

/** Applies the route's parameters, which come from the tab or from a tapped notification. */
export function useRouteParams({ navigation, route, isTabOpen }: RouteParamsOptions) {
  const { favoritesOnly = false, favoritesScope = 'MINE', radarFocus } = route.params ?? {}
  const store = useHomeStore()
  const isRadarActive = useAuthStore(state => state.isRadarActive)

  useEffect(() => {
    if (isTabOpen && favoritesOnly) store.showScope(favoritesScope)
  }, [isTabOpen, favoritesOnly, favoritesScope, store])

  useEffect(() => {
    if (!isRadarActive) store.setState({ showsMatches: false })
  }, [isRadarActive, store])

  // After a cold start, the radar is switched on slightly later than the tapped notification arrives here.
  const isAskedForMatches = radarFocus === 'matches' && isRadarActive
  useOnFocus(() => {
    if (!isAskedForMatches) return
    store.showMatches()
    // Clears the parameter, so that the next visit doesn't show the matches again.
    navigation.setParams({ radarFocus: undefined })
  }, isAskedForMatches)
}
