import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useFloatingChatsLayoutStore } from '@/features/messages'
import { useRadarStore } from '@/features/radar'
import { useInsets } from '@/ui'

import { CardRow } from './cards/CardRow'
import { FavoriteHearts } from './map/FavoriteHearts'
import { OfferMap } from './map/OfferMap'
import { ScopeRail } from './ScopeRail'
import { type RadarHomeProps, useRadarHome } from './useRadarHome'

/** The map of the market; in the tab of favourites, that of the user's own listings and favourites. */
export function RadarHomeScreen(props: RadarHomeProps) {
  const topBarTop = useTopBarTop()
  useChatsDockBelow(topBarTop)
  const home = useRadarHome(props)
  const { scope } = home
  const isFloating = useRadarStore(state => state.favoritesFilters.pushNotifications)
  return (
    <View style={styles.fill}>
      <OfferMap
        ref={home.mapRef}
        offers={home.visibleOffers}
        selectedIndex={home.selectedOfferIndex}
        searchAreaBounds={home.searchAreaBounds}
        searchedType={home.appliedAdvancedFilters.transactionType}
        scope={scope}
        isCovered={!props.splashDone}
        onMarkerPress={home.pressMarker}
      />
      <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
        {scope === 'FAVORITES' && <FavoriteHearts isFloating={isFloating} />}
        <View pointerEvents="box-none" style={[styles.topBar, { top: topBarTop }]}>
          {scope && <ScopeRail scope={scope} onChange={home.setFavoritesScope} />}
        </View>
        <CardRow home={home} navigation={props.navigation} />
      </View>
    </View>
  )
}

const WIDE = 768

function useTopBarTop(): number {
  const isWide = useWindowDimensions().width >= WIDE
  return useInsets().top + (isWide ? 14 : 8)
}

/** While the map is before the user, the dock of recent chats keeps clear of the cards. */
function useChatsDockBelow(topBarTop: number) {
  useOnFocus(() => {
    const anchor = { mode: 'radarFilter', top: topBarTop + 56, right: 19 } as const
    useFloatingChatsLayoutStore.getState().setAnchor(anchor)
    return () => {
      // The map of the other tab may have placed the dock already.
      const layout = useFloatingChatsLayoutStore.getState()
      if (layout.anchor === anchor) layout.setAnchor({ mode: 'default' })
    }
  }, topBarTop)
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  topBar: { position: 'absolute', left: 20, right: 20 },
})
