import Eraser from 'lucide-react-native/icons/eraser'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { Card, IconButton, Sheet, Text, withHaptic } from '@/ui'

import { ThresholdScale } from '../controls/ThresholdScale'
import { shownCalibration, useRadarStore } from '../state/radarStore'
import { type CalibrationKind } from './calibrationFlow'
import { ApplyFavorites, ApplyRadar, type ApplyRadarProps } from './editor/ApplyButtons'
import {
  clearedFavorites,
  clearedRadar,
  createEditor,
  type Editor,
  EditorContext,
  useEdited,
  useEditor,
} from './editor/editor'
import { FavoritesSection } from './editor/FavoritesSection'
import { MainSwitch } from './editor/MainSwitch'
import { RadarPlaceSection } from './editor/RadarPlaceSection'
import { RecentAreas } from './editor/RecentAreas'
import { WishSections } from './editor/WishSections'

type CalibrationSheetProps = ApplyRadarProps & { visible: boolean; kind: CalibrationKind }

export function CalibrationSheet({ visible, kind, onClose, onScan }: CalibrationSheetProps) {
  const { t } = useI18n()
  const editor = useWorkingCopy(kind)
  const isRadar = kind === 'radar'
  const clear = withHaptic('medium', () => editor.change(isRadar ? clearedRadar : clearedFavorites))
  return (
    <EditorContext value={editor}>
      <Sheet
        isOpen={visible}
        onClose={onClose}
        isTall
        canScroll={false}
        title={t(isRadar ? 'radar.calibration.titleRadar' : 'radar.calibration.titleFavorites')}
        right={<IconButton icon={Eraser} label={t('radar.calibration.clear')} kind="quiet" size={32} onPress={clear} />}
        footer={isRadar ? <ApplyRadar onClose={onClose} onScan={onScan} /> : <ApplyFavorites onClose={onClose} />}
      >
        {isRadar ? <RadarSections /> : <FavoritesSections />}
      </Sheet>
    </EditorContext>
  )
}

/** Starts from the calibration on the map screen, and follows its changes in untouched fields. */
function useWorkingCopy(kind: CalibrationKind): Editor {
  const [editor] = useState(() => {
    const state = useRadarStore.getState()
    return createEditor(kind === 'radar' ? shownCalibration(state).filters : state.favoritesFilters)
  })
  useEffect(() => {
    if (kind !== 'radar') return
    return useRadarStore.subscribe((state, before) => {
      const { filters } = shownCalibration(state)
      if (filters !== shownCalibration(before).filters) editor.follow(filters)
    })
  }, [kind, editor])
  return editor
}

function RadarSections() {
  const { t } = useI18n()
  const { change } = useEditor()
  const isOn = useEdited(filters => filters.pushNotifications)
  const threshold = useEdited(filters => filters.matchThreshold)
  const [isScrubbing, setIsScrubbing] = useState(false)
  return (
    <>
      <RecentAreas />
      <ScrollView
        scrollsToTop={false}
        scrollEnabled={!isScrubbing}
        style={styles.scroll}
        contentContainerStyle={styles.content}
      >
        <Text variant="overline" style={styles.title}>
          {t('radar.calibration.sectionActiveRadar')}
        </Text>
        <MainSwitch kind="radar" />
        {isOn && (
          <>
            <Animated.View style={wakeFirst}>
              <Card style={styles.card}>
                <ThresholdScale
                  value={threshold}
                  onChange={matchThreshold => change(() => ({ matchThreshold }))}
                  onScrubStateChange={setIsScrubbing}
                />
                <RadarPlaceSection />
              </Card>
            </Animated.View>
            <Animated.View style={[styles.wishes, wakeThen]}>
              <WishSections onScrubStateChange={setIsScrubbing} />
            </Animated.View>
          </>
        )}
      </ScrollView>
    </>
  )
}

function FavoritesSections() {
  const { t } = useI18n()
  const isOn = useEdited(filters => filters.pushNotifications)
  return (
    <ScrollView scrollsToTop={false} style={styles.scroll} contentContainerStyle={styles.content}>
      <Text variant="overline" style={styles.title}>
        {t('radar.calibration.sectionFavoritesNotify')}
      </Text>
      <MainSwitch kind="favorites" />
      {isOn && (
        <Animated.View style={wakeFirst}>
          <FavoritesSection />
        </Animated.View>
      )}
    </ScrollView>
  )
}

const wake = (animationDelay: number): CSSAnimationProperties<ViewStyle> => ({
  animationName: {
    from: { opacity: 0, transform: [{ translateY: -10 }, { scale: 0.94 }] },
    to: { opacity: 1, transform: [{ translateY: 0 }, { scale: 1 }] },
  },
  animationDelay,
  animationDuration: 320,
  animationTimingFunction: 'ease-out',
  animationFillMode: 'both',
})
/** Sections appear from top to bottom when the radar is switched on. */
const wakeFirst = wake(70)
const wakeThen = wake(180)

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  title: { marginHorizontal: 16 },
  content: { gap: 12, paddingHorizontal: 20, paddingVertical: 12 },
  card: { gap: 20 },
  wishes: { gap: 20 },
})
