import Radio from 'lucide-react-native/icons/radio'
import { useCallback, useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { type MapListing } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { type MapHandle, type MapType } from '@/platform/map'
import { EmptyState, GlassSurface, useInsets, withHaptic } from '@/ui'

import { dealColor } from '../controls/dealColor'
import { type RadarFilters } from '../matching/filters'
import { Carousel } from './Carousel'
import { LegacyCalibration } from './LegacyCalibration'
import { LEGACY_DEFAULTS, sendCalibration } from './legacyFilters'
import { LegacyMap, lookAt } from './LegacyMap'
import { LegacyScan } from './LegacyScan'
import { LegacyTopBar } from './LegacyTopBar'
import { type LegacyTab, useLegacyLists } from './useLegacyLists'

/** The old radar: a map of the whole market, with a calibration that isn't stored. */
export function Radar({ navigation, route }: RootScreenProps<'RadarLegacy'>) {
  const { t } = useI18n()
  const { bottom } = useInsets()
  const [filters, setFilters] = useState<RadarFilters>(() => ({
    ...LEGACY_DEFAULTS,
    pushNotifications: useAuthStore.getState().isRadarActive,
  }))
  const { lists, countMatches } = useLegacyLists(filters)
  const [tab, setTab] = useState<LegacyTab>('ALL')
  const [mapType, setMapType] = useState<MapType>('standard')
  const visible = lists[tab]
  const [selectedId, setSelectedId] = useState<number | null>(null)
  const selected = visible.find(({ id }) => id === selectedId) ?? visible[0]

  const map = useRef<MapHandle>(null)
  const cards = useRef<{ show: (index: number) => void }>(null)
  const flyToMarker = useCallback((listing: MapListing) => {
    setSelectedId(listing.id)
    map.current?.animateToCamera(lookAt(listing), 1000)
  }, [])
  useOnFocus(() => {
    cards.current?.show(0)
    if (visible[0]) flyToMarker(visible[0])
  }, visible.length)

  const isGuest = useAuthStore(state => state.user === null)
  useEffect(() => {
    if (isGuest) setTab('ALL')
  }, [isGuest])

  const handleMarkerPress = useCallback(
    (id: number) => {
      const index = visible.findIndex(listing => listing.id === id)
      if (!visible[index]) return
      haptic('medium')
      cards.current?.show(index)
      flyToMarker(visible[index])
      navigation.navigate('OfferDetail', { id })
    },
    [visible, flyToMarker, navigation],
  )
  const handleScrollEnd = (listing: MapListing) => {
    if (listing.id === selected?.id) return
    haptic('selection')
    flyToMarker(listing)
  }

  /** `openings` is a React key: each opening starts from the current filters. */
  const [sheet, setSheet] = useState({ isOpen: false, openings: 0 })
  const [scanned, setScanned] = useState<RadarFilters | null>(null)
  const openSheet = useCallback(() => setSheet(({ openings }) => ({ isOpen: true, openings: openings + 1 })), [])
  const closeSheet = () => setSheet(({ openings }) => ({ isOpen: false, openings }))
  const isAskedToCalibrate = route.params?.openCalibration === true
  useEffect(() => {
    if (!isAskedToCalibrate) return
    openSheet()
    navigation.setParams({ openCalibration: false })
  }, [isAskedToCalibrate, openSheet, navigation])
  const applyCalibration = (wanted: RadarFilters) => {
    haptic('heavy')
    closeSheet()
    setScanned(wanted)
    sendCalibration(wanted)
  }

  return (
    <View style={styles.fill}>
      <LegacyMap
        ref={map}
        listings={visible}
        selectedId={selected?.id}
        mapType={mapType}
        wanted={filters.transactionType}
        onPress={handleMarkerPress}
      />
      <LegacyTopBar
        lists={lists}
        tab={tab}
        mapType={mapType}
        filters={filters}
        onTabChange={setTab}
        onMapTypeChange={setMapType}
        onCalibrate={withHaptic('medium', openSheet)}
      />
      <View pointerEvents="box-none" style={[styles.foot, { bottom: bottom + 24 }]}>
        {visible.length > 0 ? (
          <Carousel ref={cards} listings={visible} onOpen={handleMarkerPress} onRest={handleScrollEnd} />
        ) : (
          <GlassSurface style={styles.empty}>
            <EmptyState
              icon={Radio}
              title={t('radar.calibration.legacy.emptySignal')}
              text={t('radar.calibration.legacy.emptySignalHint')}
            />
          </GlassSurface>
        )}
      </View>
      <LegacyCalibration
        key={sheet.openings}
        isOpen={sheet.isOpen}
        filters={filters}
        onClose={closeSheet}
        onApply={applyCalibration}
      />
      {scanned && (
        <LegacyScan
          color={dealColor(scanned.transactionType)}
          matchCount={countMatches(scanned)}
          onCommit={() => setFilters(scanned)}
          onEnd={() => setScanned(null)}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  foot: { position: 'absolute', left: 0, right: 0 },
  empty: { marginHorizontal: 20, borderRadius: 24 },
})
