import { useCallback } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeInDown } from 'react-native-reanimated'

import { TAB_PAGE_END } from '@/core/navigation'
import { type MapListing } from '@/domain/listing'
import { isAdvancedSearchActive } from '@/features/radar'
import { haptic } from '@/platform/haptics'
import { Button, Spinner, useTheme } from '@/ui'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { type Camera } from '../state/camera'
import { useHomeListings } from '../state/homeListings'
import { useHome, useHomeStore } from '../state/homeStore'
import { EmptyNotice } from './EmptyNotice'
import { useListReason } from './explainList'
import { OfferCardList } from './OfferCardList'

const BOTTOM_INSET = TAB_PAGE_END + 4

type CardRowProps = { camera: Camera; navigation: RadarHomeProps['navigation'] }

/** The lower part of the screen, above the tab bar. */
export function CardRow({ camera, navigation }: CardRowProps) {
  const { isDark } = useTheme()
  const { view, visible, isLooking } = useHomeListings()
  const scope = useHome(state => state.scope)
  const isNarrowed = useHome(state => isAdvancedSearchActive(state.search)) || view === 'MATCHES'
  const reason = useListReason(navigation)
  const store = useHomeStore()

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

  if (visible.length === 0) {
    return (
      <View pointerEvents="box-none" style={[styles.row, styles.raised]}>
        {isLooking ? (
          <Spinner size="large" color={isDark ? '#FFFFFF' : '#111'} />
        ) : (
          <EmptyNotice reason={reason} scope={scope} />
        )}
      </View>
    )
  }
  return (
    <Animated.View entering={FadeInDown.duration(220)} pointerEvents="box-none" style={styles.row}>
      {!scope && isNarrowed && (
        <Button size="small" title={reason.action} onPress={reason.run} style={styles.wayBack} />
      )}
      <OfferCardList onOpen={open} onRest={show} bottomInset={BOTTOM_INSET} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  raised: { paddingBottom: BOTTOM_INSET },
  wayBack: { alignSelf: 'center' },
})
