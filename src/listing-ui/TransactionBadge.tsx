import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type TransactionType } from '@/domain/listing'
import { Text } from '@/ui'

import { transactionLook } from './transactionLook'

type TransactionBadgeProps = { type: TransactionType | null; style?: StyleProp<ViewStyle> }

/** Sale or rent, in its colour. */
export function TransactionBadge({ type, style }: TransactionBadgeProps) {
  const { t } = useI18n()
  const { title, color } = transactionLook(type)
  return (
    <View style={[styles.badge, { backgroundColor: color }, style]}>
      <Text variant="badge" color="onAccent" numberOfLines={1} style={styles.title}>
        {t(title)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: { alignItems: 'center', paddingVertical: 2, paddingHorizontal: 6, borderRadius: 8 },
  title: { fontSize: 10, lineHeight: 13, letterSpacing: 0.4 },
})
