import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Text, type Theme, useStyles, useTheme } from '@/ui'

type CapacityBarProps = { label: string; current: number; max: number; suffix: string; decimals?: number }

const NEARLY_FULL = 0.9

export function CapacityBar({ label, current, max, suffix, decimals = 0 }: CapacityBarProps) {
  const { colors } = useTheme()
  const styles = useStyles(createStyles)
  const { locale } = useI18n()
  const used = current.toFixed(decimals)
  const share = Math.min(1, current / max)
  const isNearlyFull = share > NEARLY_FULL
  return (
    <View style={styles.capacity}>
      <View style={styles.texts}>
        <Text variant="label">{label}</Text>
        <Text variant="label" color={isNearlyFull ? 'danger' : 'text'}>
          {`${locale === 'en' ? used : used.replace('.', ',')} / ${max} ${suffix}`}
        </Text>
      </View>
      <View style={styles.track}>
        <View
          style={[
            styles.fill,
            { width: `${share * 100}%`, backgroundColor: isNearlyFull ? colors.danger : colors.accent },
          ]}
        />
      </View>
    </View>
  )
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    capacity: { gap: 6 },
    texts: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    track: { height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: colors.fill },
    fill: { height: '100%', borderRadius: 3 },
  })
