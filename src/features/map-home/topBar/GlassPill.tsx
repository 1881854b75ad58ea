import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import {
  type AnyColor,
  GlassSurface,
  Text,
  type Theme,
  Touchable,
  useIsNarrow,
  useStyles,
  useTheme,
  withAlpha,
} from '@/ui'

export type GlassPillProps = {
  title: string
  status: string
  /** Up to three lines. */
  detail?: string
  icon: ReactNode
  /** Tints the glass and its frame. */
  color: string
  /** Colour of the title. */
  ink: AnyColor
  onPress: () => void
  onLongPress?: () => void
}

/** The large button under the rail, with the name and status of a feature. */
export function GlassPill({ title, status, detail, icon, color, ink, onPress, onLongPress }: GlassPillProps) {
  const styles = useStyles(createStyles)
  const { isDark } = useTheme()
  const isNarrow = useIsNarrow()
  return (
    <Touchable
      label={[title, status, detail].filter(Boolean).join(', ')}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.pill}
    >
      <GlassSurface
        style={[styles.glass, isNarrow && styles.narrow, { borderColor: withAlpha(color, isDark ? 0.42 : 0.34) }]}
      >
        <View style={[StyleSheet.absoluteFill, { backgroundColor: withAlpha(color, isDark ? 0.14 : 0.09) }]} />
        {icon}
        <View style={styles.texts}>
          <Text variant="label" color={ink} numberOfLines={2}>
            {title}
          </Text>
          <Text variant="badge" numberOfLines={3}>
            {status}
          </Text>
          {detail !== undefined && detail !== '' && (
            <Text variant="caption" numberOfLines={3} style={styles.detail}>
              {detail}
            </Text>
          )}
        </View>
      </GlassSurface>
    </Touchable>
  )
}

const createStyles = ({ shadow }: Theme) =>
  StyleSheet.create({
    pill: { width: '100%', maxWidth: 280, borderRadius: 26, boxShadow: shadow.raised },
    glass: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 52,
      paddingVertical: 8,
      paddingHorizontal: 12,
      borderRadius: 26,
      borderWidth: 1,
    },
    narrow: { gap: 6, paddingHorizontal: 9 },
    texts: { flex: 1, gap: 1 },
    detail: { fontSize: 11, lineHeight: 14 },
  })
