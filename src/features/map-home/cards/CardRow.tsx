import { memo, useCallback } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeInDown } from 'react-native-reanimated'

import { type MapListing } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { Spinner, useIsLandscape, useTabBarInset, useTheme } from '@/ui'

import { searchAreaOf } from '../map/searchArea'
import { type RadarHomeProps } from '../RadarHomeScreen'
import { ReasonPill } from '../reason/ReasonPill'
import { type Camera } from '../state/camera'
import { useHomeListings } from '../state/homeListings'
import { useHomeStore } from '../state/homeStore'
import { OfferCardList } from './OfferCardList'

type CardRowProps = { camera: Camera; navigation: RadarHomeProps['navigation'] }

/** The cards at the lower edge of the screen, above the tab bar. */
export const CardRow = memo(function CardRow({ camera, navigation }: CardRowProps) {
  const { isDark } = useTheme()
  const { visible, isLooking } = useHomeListings()
  const store = useHomeStore()
  const isSideways = useIsLandscape()
  const paddingBottom = useTabBarInset() + (isSideways ? -6 : 4)

  const show = useCallback(
    (listing: MapListing) => {
      store.select(listing.id)
      camera.showListing(listing)
    },
    [store, camera],
  )
  const open = useCallback(
    (listing: MapListing) => {
      haptic('selection')
      show(listing)
      navigation.navigate('OfferDetail', { id: listing.id })
    },
    [show, navigation],
  )

  const isEmpty = visible.length === 0
  // In landscape, there is only room for the switches above the cards.
  const hasReason = !isSideways || isEmpty
  if (isEmpty && isLooking) {
    return (
      <View pointerEvents="none" style={[styles.row, { paddingBottom }]}>
        <Spinner size="large" color={isDark ? '#FFFFFF' : '#111'} />
      </View>
    )
  }
  return (
    <Animated.View
      entering={FadeInDown.duration(220)}
      pointerEvents="box-none"
      onLayout={camera.noteCards}
      style={[styles.row, isEmpty && { paddingBottom }]}
    >
      {hasReason && (
        <ReasonPill
          navigation={navigation}
          onRefocus={() => camera.showList(visible, searchAreaOf(store.getState().search))}
        />
      )}
      {!isEmpty && <OfferCardList onOpen={open} onRest={show} bottomInset={paddingBottom} />}
    </Animated.View>
  )
})

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 0, right: 0, bottom: 0 },
})
