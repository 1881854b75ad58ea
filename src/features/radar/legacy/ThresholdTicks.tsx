import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import { scheduleOnRN } from 'react-native-worklets'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { colorOf, Text, useTheme, withAlpha } from '@/ui'

import { useScrub, valueAt } from '../controls/useScrub'

const levels = [
  { from: 100, name: 'perfect', color: 'success' },
  { from: 85, name: 'ideal', color: 'info' },
  { from: 70, name: 'great', color: 'warning' },
  { from: 0, name: 'wide', color: 'danger' },
] as const

export const levelOf = (threshold: number) => levels.find(({ from }) => threshold >= from) ?? levels[3]

const TICKS = Array.from({ length: 25 }, (_, index) => 50 + 2 * index)
const range = { min: 50, max: 100, step: 1 }

type ThresholdTicksProps = { value: number; onChange: (threshold: number) => void }

/** Match threshold. A touch sets the value under the finger. */
export function ThresholdTicks({ value, onChange }: ThresholdTicksProps) {
  const { t } = useI18n()
  const { name, color } = levelOf(value)
  const tint = colorOf(useTheme(), color)
  const { track, trackWidth } = useScrub({ ...range, value, onChange })
  const choose = (threshold: number) => {
    if (threshold === value) return
    if (threshold % 2 === 0) haptic('selection')
    onChange(threshold)
  }
  const touch = Gesture.Pan()
    .minDistance(0)
    .onBegin(({ x }) => {
      scheduleOnRN(choose, valueAt(x / trackWidth.get(), range))
    })
    .onUpdate(({ x }) => {
      scheduleOnRN(choose, valueAt(x / trackWidth.get(), range))
    })
    .onFinalize(() => {
      scheduleOnRN(haptic, 'heavy')
    })
  return (
    <View style={styles.scale}>
      <Text variant="heading" color={color}>
        {t(`radar.calibration.legacy.intelligence.${name}.title`)}
      </Text>
      <Text variant="caption">{t(`radar.calibration.legacy.intelligence.${name}.desc`)}</Text>
      <Text variant="display" color={color} align="center">
        {`${value}%`}
      </Text>
      <GestureDetector gesture={touch}>
        <View {...track} aria-label={t('radar.calibration.legacy.matchScaleAi')} style={styles.ticks}>
          {TICKS.map(tick => (
            <View
              key={tick}
              style={[
                styles.tick,
                tick % 10 === 0 && styles.mainTick,
                tick <= value && { backgroundColor: tint, boxShadow: `0px 0px 6px ${withAlpha(tint, 0.6)}` },
              ]}
            />
          ))}
        </View>
      </GestureDetector>
      <View style={styles.ends}>
        <Text variant="caption">50%</Text>
        <Text variant="caption">{t('radar.calibration.legacy.matchScaleAi')}</Text>
        <Text variant="caption">100%</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  scale: { gap: 8 },
  ticks: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: 44 },
  tick: { width: 2, height: 14, borderRadius: 1, backgroundColor: '#8E8E93' },
  mainTick: { width: 3, height: 28, borderRadius: 1.5 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
})
