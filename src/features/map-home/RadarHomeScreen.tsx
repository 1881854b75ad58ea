import { useEffect, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { type TabScreenProps } from '@/core/navigation'
import { useFloatingChatsLayoutStore } from '@/features/messages'
import { useInsets } from '@/ui'

import { CardRow } from './cards/CardRow'
import { FavoriteHearts } from './map/FavoriteHearts'
import { OfferMap } from './map/OfferMap'
import { ScopeRail } from './ScopeRail'
import { createCamera } from './state/camera'
import { HomeListingsContext, useChosenListings } from './state/homeListings'
import { createHomeStore, HomeStoreContext, useHome } from './state/homeStore'
import { useMatchesSeen } from './state/useMatchesSeen'
import { usePosition } from './state/usePosition'
import { useRouteWishes } from './state/useRouteWishes'
import { useShowList } from './state/useShowList'

export type RadarHomeProps = Pick<TabScreenProps<'Radar'>, 'navigation'> &
  Pick<TabScreenProps<'Radar' | 'Ulubione'>, 'route'> & {
    /** What would disturb the launch animation waits until then. */
    splashDone: boolean
  }

/** The map of the market; in the tab of favourites, that of the user's own listings and favourites. */
export function RadarHomeScreen(props: RadarHomeProps) {
  const { favoritesOnly = false, favoritesScope = 'MINE' } = props.route.params ?? {}
  const [store] = useState(() => createHomeStore(favoritesOnly ? favoritesScope : null))
  return (
    <HomeStoreContext value={store}>
      <Home {...props} />
    </HomeStoreContext>
  )
}

function Home({ navigation, route, splashDone }: RadarHomeProps) {
  const [camera] = useState(createCamera)
  useEffect(() => camera.stop, [camera])
  useRouteWishes({ navigation, route })
  const listings = useChosenListings(usePosition(splashDone, camera))
  useShowList(listings, camera)
  useMatchesSeen()

  const topBarTop = useTopBarTop()
  useChatsDockBelow(topBarTop)
  const scope = useHome(state => state.scope)
  return (
    <HomeListingsContext value={listings}>
      <View style={styles.fill}>
        <OfferMap camera={camera} isCovered={!splashDone} />
        <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
          {scope === 'FAVORITES' && <FavoriteHearts />}
          <View pointerEvents="box-none" style={[styles.topBar, { top: topBarTop }]}>
            {scope && <ScopeRail scope={scope} />}
          </View>
          <CardRow camera={camera} navigation={navigation} />
        </View>
      </View>
    </HomeListingsContext>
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
