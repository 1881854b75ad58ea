import { StyleSheet, View } from 'react-native'

import { IsCompactText, Text, type Theme, useStyles } from '@/ui'

type TimelineProps = { title: string; rows: readonly { label: string; value: string }[] }

/** Proposals of both sides so far, oldest first. */
export function Timeline({ title, rows }: TimelineProps) {
  const styles = useStyles(createStyles)
  if (rows.length === 0) return null
  return (
    <View style={styles.timeline}>
      <Text variant="overline">{title}</Text>
      <IsCompactText value>
        {rows.map(({ label, value }, index) => (
          <View key={index} style={styles.row}>
            <View style={styles.dot} />
            <Text variant="caption" style={styles.label}>
              {label}
            </Text>
            <Text variant="label">{value}</Text>
          </View>
        ))}
      </IsCompactText>
    </View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    timeline: { gap: space.small, padding: space.large - 2, borderRadius: radius.large, backgroundColor: colors.fill },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.small },
    dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: colors.accent },
    label: { flex: 1 },
  })
