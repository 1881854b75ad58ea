import Eraser from 'lucide-react-native/icons/eraser'
import ScanLine from 'lucide-react-native/icons/scan-line'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { LinearTransition } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Button, colorOf, IconButton, Sheet, Switch, Text, useTheme, withHaptic } from '@/ui'

import { dealColor } from '../controls/dealColor'
import { TitledCard } from '../controls/TitledCard'
import { type Change, type RadarFilters } from '../matching/filters'
import { LEGACY_DEFAULTS } from './legacyFilters'
import { LegacyWishes } from './LegacyWishes'
import { type NumberTexts, readNumbers, textsOf } from './numberTexts'
import { levelOf, ThresholdTicks } from './ThresholdTicks'

type LegacyCalibrationProps = {
  isOpen: boolean
  /** Initial value only: pass a new `key` for each opening. */
  filters: RadarFilters
  onClose: () => void
  onApply: (filters: RadarFilters) => void
}

export function LegacyCalibration({ isOpen, filters: applied, onClose, onApply }: LegacyCalibrationProps) {
  const { t } = useI18n()
  const theme = useTheme()
  const [filters, setFilters] = useState(applied)
  const [texts, setTexts] = useState<NumberTexts>(() => textsOf(applied))
  const { pushNotifications, matchThreshold } = filters
  const color = dealColor(filters.transactionType)
  const levelColor = levelOf(matchThreshold).color
  const choose = withHaptic('selection', (change: Change) => setFilters(before => ({ ...before, ...change(before) })))
  const clear = () => {
    haptic('light')
    setFilters(LEGACY_DEFAULTS)
    setTexts(textsOf(LEGACY_DEFAULTS))
  }
  return (
    <Sheet
      isOpen={isOpen}
      onClose={onClose}
      isTall
      title={t('radar.calibration.legacy.title')}
      right={
        <IconButton icon={Eraser} label={t('radar.calibration.legacy.clear')} kind="quiet" size={32} onPress={clear} />
      }
      footer={
        <Button
          title={t('radar.calibration.legacy.applyAndScan')}
          icon={ScanLine}
          color={color}
          // Includes the text of a field that still has the focus.
          onPress={() => onApply({ ...filters, ...readNumbers(texts) })}
        />
      }
    >
      <Animated.View layout={LinearTransition} style={styles.section}>
        <TitledCard
          title={t('radar.calibration.legacy.sectionBackground')}
          style={pushNotifications && { borderWidth: 1, borderColor: colorOf(theme, levelColor) }}
        >
          <View style={styles.row}>
            <View style={styles.texts}>
              <Text variant="strong" color={pushNotifications ? levelColor : undefined}>
                {t('radar.calibration.legacy.activeRadarPush')}
              </Text>
              <Text variant="caption">{t('radar.calibration.legacy.activeRadarPushDesc')}</Text>
            </View>
            <Switch
              label={t('radar.calibration.legacy.activeRadarPush')}
              value={pushNotifications}
              onChange={isOn => choose(() => ({ pushNotifications: isOn }))}
              color={levelColor}
            />
          </View>
          {pushNotifications && (
            <ThresholdTicks
              value={matchThreshold}
              onChange={threshold => setFilters(before => ({ ...before, matchThreshold: threshold }))}
            />
          )}
        </TitledCard>
      </Animated.View>
      <Animated.View layout={LinearTransition} style={styles.section}>
        <LegacyWishes filters={filters} color={color} choose={choose} texts={texts} onTextsChange={setTexts} />
      </Animated.View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
})
