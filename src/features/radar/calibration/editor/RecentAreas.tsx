import Clock from 'lucide-react-native/icons/clock'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Icon, Text, type Theme, Touchable, useStyles } from '@/ui'

import { type Calibration, switched } from '../../state/calibration'
import { useRadarStore } from '../../state/radarStore'
import { loadRadarRecentAreas, withDefaults } from '../../state/savedCalibrations'
import { buildRadarRecentLabels } from '../../state/scopeTexts'
import { useEditor } from './editor'

/** The last calibrations, to start from one of them again. */
export function RecentAreas() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const editor = useEditor()
  const [areas, setAreas] = useState<readonly Calibration[]>([])

  useEffect(() => {
    let isShown = true
    void loadRadarRecentAreas().then(stored => isShown && setAreas(stored.map(withDefaults)))
    return () => void (isShown = false)
  }, [])

  const start = (area: Calibration) => {
    haptic('light')
    editor.replace(area.filters)
    useRadarStore.setState({ draft: switched(area, editor.getState().pushNotifications) })
  }

  if (areas.length === 0) return null
  return (
    <>
      <Text variant="overline" style={styles.title}>
        {t('radar.calibration.recentAreas')}
      </Text>
      <ScrollView
        horizontal
        scrollsToTop={false}
        showsHorizontalScrollIndicator={false}
        style={styles.row}
        contentContainerStyle={styles.content}
      >
        {areas.map((area, index) => {
          const { title, subtitle } = buildRadarRecentLabels(area)
          return (
            <Touchable key={index} onPress={() => start(area)} style={styles.area}>
              <Icon icon={Clock} size={15} color="textMuted" />
              <Text variant="label" numberOfLines={2}>
                {title}
              </Text>
              <Text variant="caption" numberOfLines={3} style={styles.subtitle}>
                {subtitle}
              </Text>
            </Touchable>
          )
        })}
      </ScrollView>
    </>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    title: { marginHorizontal: 36, marginTop: space.small },
    row: { flexGrow: 0 },
    content: { gap: space.small, paddingHorizontal: 20, paddingVertical: space.small },
    area: {
      width: 200,
      gap: 3,
      padding: space.medium,
      borderRadius: radius.large,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.fill,
    },
    subtitle: { fontSize: 12, lineHeight: 16 },
  })
