import Info from 'lucide-react-native/icons/info'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Icon, Text, type Theme, useStyles } from '@/ui'

/** A note that only Polish cities are listed. "compact" needs less room. */
export function PolandScopeNote({ variant = 'inline' }: { variant?: 'inline' | 'compact' }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isInline = variant === 'inline'
  return (
    <View style={[styles.note, isInline && styles.inline]}>
      <View style={styles.badge}>
        <Text variant="badge" color="success">
          {t('radar.polandScope.badge')}
        </Text>
      </View>
      <Text variant="caption" style={[styles.text, isInline && styles.larger]}>
        {t(isInline ? 'radar.polandScope.inline' : 'radar.polandScope.compact')}
      </Text>
      {isInline && <Icon icon={Info} size={16} color={styles.icon.color} />}
    </View>
  )
}

const createStyles = ({ isDark, space, radius }: Theme) =>
  StyleSheet.create({
    note: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.small,
      paddingHorizontal: 10,
      paddingVertical: 6,
      borderRadius: radius.medium,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: isDark ? 'rgba(52,199,89,0.35)' : 'rgba(52,199,89,0.28)',
      backgroundColor: isDark ? 'rgba(52,199,89,0.12)' : 'rgba(52,199,89,0.1)',
    },
    inline: { paddingHorizontal: space.medium, paddingVertical: 10 },
    badge: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: 6, backgroundColor: 'rgba(52,199,89,0.18)' },
    text: { flex: 1, fontSize: 11, lineHeight: 15, color: isDark ? 'rgba(210,252,235,0.92)' : '#0B5B43' },
    larger: { fontSize: 12, lineHeight: 16 },
    icon: { color: isDark ? 'rgba(160,245,200,0.75)' : '#15803D' },
  })
