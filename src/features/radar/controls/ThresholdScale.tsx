import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'

import { useI18n } from '@/core/i18n'
import { Text, type Theme, useStyles } from '@/ui'

import { useScrub } from './useScrub'

const TICKS = Array.from({ length: 25 }, (_, index) => 50 + 2 * index)

const levels = [
  { from: 100, name: 'perfect', color: 'success' },
  { from: 90, name: 'ideal', color: 'info' },
  { from: 75, name: 'great', color: 'warning' },
  { from: 0, name: 'wide', color: 'danger' },
] as const

/** Name and colour of the level that a threshold belongs to. */
const thresholdLevelOf = (threshold: number) => levels.find(({ from }) => threshold >= from) ?? levels[3]

type ThresholdScaleProps = {
  value: number
  onChange: (threshold: number) => void
  onScrubStateChange: (isScrubbing: boolean) => void
}

/** Slider for the match threshold, from 50 to 100 percent. */
export function ThresholdScale(props: ThresholdScaleProps) {
  const { value } = props
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { gesture, track } = useScrub({ ...props, min: 50, max: 100, step: 1, hapticStep: 5 })
  const { name, color } = thresholdLevelOf(value)
  const tint = styles[color]
  return (
    <View style={styles.scale}>
      <View style={styles.top}>
        <View style={styles.level}>
          <Text variant="heading" color={color}>
            {t(`radar.calibration.intelligence.${name}.title`)}
          </Text>
          <Text variant="caption">{t(`radar.calibration.intelligence.${name}.desc`)}</Text>
        </View>
        <Text variant="display" color={color} style={styles.value}>
          {`${value}%`}
        </Text>
      </View>
      <GestureDetector gesture={gesture}>
        <View
          {...track}
          aria-label={t('radar.calibration.matchScale')}
          aria-valuetext={`${value}%`}
          style={styles.ticks}
        >
          {TICKS.map(tick => (
            <View key={tick} style={[styles.tick, tick % 10 === 0 && styles.mainTick, tick <= value && tint]} />
          ))}
        </View>
      </GestureDetector>
      <View style={styles.ends}>
        <Text variant="caption" numberOfLines={1}>
          50%
        </Text>
        <Text variant="caption" align="center" numberOfLines={2} style={styles.title}>
          {t('radar.calibration.matchScale')}
        </Text>
        <Text variant="caption" numberOfLines={1}>
          100%
        </Text>
      </View>
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    scale: { gap: space.small },
    top: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    level: { flex: 1, gap: 2 },
    value: { fontVariant: ['tabular-nums'] },
    ticks: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: 44 },
    tick: { width: 2, height: 14, borderRadius: 1, backgroundColor: colors.textFaint },
    mainTick: { width: 3, height: 28, borderRadius: 1.5 },
    ends: { flexDirection: 'row', gap: space.small },
    title: { flex: 1 },
    success: { backgroundColor: colors.success },
    info: { backgroundColor: colors.info },
    warning: { backgroundColor: colors.warning },
    danger: { backgroundColor: colors.danger },
  })
