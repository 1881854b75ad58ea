import Building from 'lucide-react-native/icons/building-2'
import ScanSearch from 'lucide-react-native/icons/scan-search'
import { useDeferredValue, useMemo } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { pluralOffers, useI18n } from '@/core/i18n'
import { radarGeoRadiusLimitKm } from '@/domain/radarScore'
import { PolandScopeNote } from '@/listing-ui/place'
import { colorOf, Icon, SegmentedControl, Text, type Theme, Touchable, useStyles, useTheme, withHaptic } from '@/ui'

import { CityChoice } from '../../controls/CityChoice'
import { withArea } from '../../state/calibration'
import { useShownCalibration } from '../../state/radarStore'
import { pickArea } from '../calibrationFlow'
import { useChoose, useDealColor, useEdited, useEditor } from './editor'
import { useCountMatches } from './useCountMatches'

/** Area of the radar: a part of the map, or a city with its districts. */
export function RadarPlaceSection() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const mode = useEdited(filters => filters.calibrationMode)
  const choose = useChoose()
  const hasRoom = useWindowDimensions().width >= 360
  return (
    <View style={styles.section}>
      <SegmentedControl
        kind="choice"
        color={useDealColor()}
        value={mode}
        onChange={value => choose(() => ({ calibrationMode: value }))}
        options={[
          { value: 'MAP', title: t('radar.calibration.modeMapArea'), icon: hasRoom ? ScanSearch : undefined },
          { value: 'CITY', title: t('radar.calibration.modeCityDistricts'), icon: hasRoom ? Building : undefined },
        ]}
      />
      {mode === 'MAP' ? <AreaButton /> : <City />}
    </View>
  )
}

function AreaButton() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const color = useDealColor()
  const editor = useEditor()
  return (
    <>
      <Touchable
        pressedScale={0.98}
        onPress={withHaptic('medium', () => pickArea(editor.getState()))}
        style={styles.area}
      >
        <View style={[styles.disc, { backgroundColor: colorOf(useTheme(), `${color}Soft`) }]}>
          <Icon icon={ScanSearch} color={color} />
        </View>
        <View style={styles.texts}>
          <Text variant="strong">{t('radar.calibration.pickMapArea')}</Text>
          <Text variant="caption">{t('radar.calibration.pickMapAreaHint')}</Text>
        </View>
      </Touchable>
      <AreaSummary />
    </>
  )
}

function AreaSummary() {
  const { t } = useI18n()
  const shown = useShownCalibration()
  const countMatches = useCountMatches()
  // Deferred, because counting thousands of listings would make the slider stutter.
  const filters = useDeferredValue(useEdited(state => state))
  const count = useMemo(() => countMatches(withArea(filters, shown)), [countMatches, filters, shown])
  const { mapBounds } = withArea(filters, shown)
  if (!mapBounds) return null
  const km = radarGeoRadiusLimitKm(mapBounds.radiusKm, filters.matchThreshold).toFixed(1)
  const summary = `${filters.city} • ${t('common.distance', { km })} • ${count} ${pluralOffers(count)}`
  return <Text variant="caption">{t('radar.calibration.currently', { summary })}</Text>
}

function City() {
  const city = useEdited(filters => filters.city)
  const selectedDistricts = useEdited(filters => filters.selectedDistricts)
  return (
    <>
      <PolandScopeNote variant="compact" />
      <CityChoice city={city} selectedDistricts={selectedDistricts} color={useDealColor()} choose={useChoose()} />
    </>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    section: { gap: space.medium },
    area: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      padding: space.medium,
      borderRadius: radius.large,
      backgroundColor: colors.fill,
    },
    disc: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
    texts: { flex: 1, gap: 2 },
  })
