import { StyleSheet, View } from 'react-native'
import Animated, { FadeInDown } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { TAB_PAGE_END } from '@/core/navigation'
import { Button, Spinner, useTheme } from '@/ui'

import { type RadarHome, type RadarHomeProps } from '../useRadarHome'
import { EmptyNotice } from './EmptyNotice'
import { explainList } from './explainList'
import { OfferCardList } from './OfferCardList'

const BOTTOM_INSET = TAB_PAGE_END + 4

type CardRowProps = { home: RadarHome; navigation: RadarHomeProps['navigation'] }

/** The lower part of the screen, above the tab bar. */
export function CardRow({ home, navigation }: CardRowProps) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const { scope, visibleOffers } = home
  const reason = explainList(home, navigation)

  if (home.catalogRefreshing || (visibleOffers.length === 0 && home.isStillLooking)) {
    return (
      <View pointerEvents="none" style={[styles.row, styles.raised]}>
        <Spinner size="large" color={isDark ? '#FFFFFF' : '#111'} />
      </View>
    )
  }
  if (visibleOffers.length === 0) {
    return (
      <View pointerEvents="box-none" style={[styles.row, styles.raised]}>
        <EmptyNotice reason={reason} count={home.favoriteIds.length} scope={scope} />
      </View>
    )
  }
  const isNarrowed = home.listView === 'MATCHES' || home.advancedFiltersActive
  return (
    <Animated.View entering={FadeInDown.duration(220)} pointerEvents="box-none" style={styles.row}>
      {isNarrowed && <Button size="small" title={t(reason.action)} onPress={reason.run} style={styles.wayBack} />}
      <OfferCardList
        ref={home.cardListRef}
        offers={visibleOffers}
        scope={scope}
        favoriteIds={home.favoriteIds}
        legalVerifiedById={home.legalVerifiedById}
        onToggleFavorite={home.toggleFavorite}
        onOpen={home.openOffer}
        onRest={home.focusOffer}
        bottomInset={BOTTOM_INSET}
      />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  raised: { paddingBottom: BOTTOM_INSET },
  wayBack: { alignSelf: 'center' },
})
