import Map from 'lucide-react-native/icons/map'
import Satellite from 'lucide-react-native/icons/satellite'
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { type MapType } from '@/platform/map'
import { colorOf, GlassSurface, IconButton, LoopingView, SegmentedControl, useInsets, useTheme, withHaptic } from '@/ui'

import { dealColor } from '../controls/dealColor'
import { RadarStatus } from '../controls/RadarStatus'
import { type RadarFilters } from '../matching/filters'
import { isCalibrated } from './legacyFilters'
import { type LegacyLists, type LegacyTab } from './useLegacyLists'

type LegacyTopBarProps = {
  lists: LegacyLists
  tab: LegacyTab
  onTabChange: (tab: LegacyTab) => void
  mapType: MapType
  onMapTypeChange: (mapType: MapType) => void
  filters: RadarFilters
  onCalibrate: () => void
}

export function LegacyTopBar({
  lists,
  tab,
  onTabChange,
  mapType,
  onMapTypeChange,
  filters,
  onCalibrate,
}: LegacyTopBarProps) {
  const { t } = useI18n()
  const theme = useTheme()
  const isRadarActive = useAuthStore(state => state.isRadarActive)
  const top = Math.max(40, useInsets().top)
  return (
    <View pointerEvents="box-none" style={[styles.place, { top }]}>
      <GlassSurface style={styles.bar}>
        <SegmentedControl
          value={tab}
          onChange={withHaptic('light', onTabChange)}
          options={[
            {
              value: 'ALL',
              title: t('radar.calibration.legacy.tabRadar'),
              count: lists.ALL.length,
              icon: isRadarActive ? LiveDot : undefined,
            },
            { value: 'FAV', title: t('radar.calibration.legacy.tabFavorites'), count: lists.FAV.length },
            { value: 'MINE', title: t('radar.calibration.legacy.tabMine'), count: lists.MINE.length },
          ]}
        />
      </GlassSurface>
      <View pointerEvents="box-none" style={styles.status}>
        <RadarStatus />
      </View>
      <IconButton
        kind="glass"
        icon={mapType === 'standard' ? Satellite : Map}
        label={t('radar.home.mapType')}
        onPress={withHaptic('light', () => onMapTypeChange(mapType === 'standard' ? 'hybrid' : 'standard'))}
        style={styles.button}
      />
      <View style={styles.button}>
        <IconButton
          kind="glass"
          icon={SlidersHorizontal}
          label={t('radar.calibration.legacy.title')}
          onPress={onCalibrate}
        />
        {isCalibrated(filters) && (
          <View
            pointerEvents="none"
            style={[styles.dot, styles.corner, { backgroundColor: colorOf(theme, dealColor(filters.transactionType)) }]}
          />
        )}
      </View>
    </View>
  )
}

/** Blinks while the radar is on. */
const LiveDot = () => <LoopingView motion={pulse} style={[styles.dot, styles.live]} />

const pulse: CSSAnimationProperties<ViewStyle> = {
  animationName: { from: { opacity: 0.3 }, to: { opacity: 1 } },
  animationDuration: 800,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 12, right: 12 },
  bar: { padding: 6, borderRadius: 22 },
  button: { alignSelf: 'flex-end', marginBottom: 10 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  live: { backgroundColor: '#FF3B30' },
  corner: { position: 'absolute', top: 2, right: 2 },
  status: { height: 50 },
})
