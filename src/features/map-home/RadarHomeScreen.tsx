import { useNavigationState } from '@react-navigation/native'
import { type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { FadeInDown } from 'react-native-reanimated'

import { type TabScreenProps } from '@/core/navigation'
import { useChatsDockBelow } from '@/features/messages'
import { CalibrationLayers, useMatchPushTaps } from '@/features/radar'
import { Deferred, useInsets, useTheme } from '@/ui'

import { usePickPurpose } from './areaPicker/usePickPurpose'
import { CardRow } from './cards/CardRow'
import { AreaPicker, Gallery, SearchSheet } from './lazyComponents'
import { FavoriteHearts } from './map/FavoriteHearts'
import { OfferMap } from './map/OfferMap'
import { createCamera } from './state/camera'
import { HomeListingsContext, useChosenListings } from './state/homeListings'
import { createHomeStore, HomeStoreContext, showsGallery, useHome, useHomeStore } from './state/homeStore'
import { useMatchesSeen } from './state/useMatchesSeen'
import { usePosition } from './state/usePosition'
import { useRouteParams } from './state/useRouteParams'
import { useShowList } from './state/useShowList'
import { MapTopBar } from './topBar/MapTopBar'

export type RadarHomeProps = Pick<TabScreenProps<'Radar'>, 'navigation'> &
  Pick<TabScreenProps<'Radar' | 'Ulubione'>, 'route'> & {
    /** Anything that would disturb the launch animation waits until this is true. */
    splashDone: boolean
  }

/** The map of the market. In the favorites tab, the map of the user's own listings and favorites. */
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
  const store = useHomeStore()
  const [camera] = useState(createCamera)
  useEffect(() => camera.stop, [camera])
  // Stays true while a listing's page covers the tab, so that map and list are unchanged when the user returns.
  const isTabOpen = useNavigationState(({ routes, index }) => routes[index]?.key === route.key)
  useRouteParams({ navigation, route, isTabOpen })
  usePosition({ isReady: splashDone, isTabOpen }, camera)
  const listings = useChosenListings()
  useShowList(listings, camera)
  useMatchesSeen()
  useMatchPushTaps(store.showMatches)

  const topBarTop = useTopBarTop()
  const scope = useHome(state => state.scope)
  const isSearchOpen = useHome(state => state.searchSheet.isOpen)
  const isGallery = useHome(showsGallery)
  // In the gallery, its filters are in that place.
  useChatsDockBelow(isGallery ? null : topBarTop + 56)
  const pickPurpose = usePickPurpose()
  useWholeScreen(pickPurpose !== null, { navigation, route })
  return (
    <HomeListingsContext value={listings}>
      <View style={styles.fill}>
        <OfferMap camera={camera} isCovered={!splashDone} />
        {pickPurpose ? (
          <AreaPicker purpose={pickPurpose} camera={camera} />
        ) : (
          <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
            {scope === 'FAVORITES' && <FavoriteHearts />}
            {isGallery && (
              <GalleryGround top={topBarTop + 52}>
                <Gallery navigation={navigation} />
              </GalleryGround>
            )}
            <MapTopBar top={topBarTop} navigation={navigation} />
            {!isGallery && <CardRow camera={camera} navigation={navigation} />}
          </View>
        )}
        <Deferred>
          <CalibrationLayers kind={scope ? 'favorites' : 'radar'} />
          <SearchSheet
            visible={isSearchOpen}
            onClose={() => store.changeSheet({ isOpen: false })}
            navigation={navigation}
          />
        </Deferred>
      </View>
    </HomeListingsContext>
  )
}

function GalleryGround({ top, children }: { top: number; children: ReactNode }) {
  const { isDark } = useTheme()
  return (
    <Animated.View
      entering={FadeInDown.duration(280)}
      style={[StyleSheet.absoluteFill, { paddingTop: top, backgroundColor: isDark ? '#000000' : '#E9ECF2' }]}
    >
      {children}
    </Animated.View>
  )
}

/** Hides the tab bar while an area is being picked. */
function useWholeScreen(isWanted: boolean, { navigation, route }: Pick<RadarHomeProps, 'navigation' | 'route'>) {
  const { hidesTabBar = false } = route.params ?? {}
  useEffect(() => {
    if (hidesTabBar !== isWanted) navigation.setParams({ hidesTabBar: isWanted })
  }, [hidesTabBar, isWanted, navigation])
}

const WIDE = 768

function useTopBarTop(): number {
  const isWide = useWindowDimensions().width >= WIDE
  return useInsets().top + (isWide ? 14 : 8)
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
