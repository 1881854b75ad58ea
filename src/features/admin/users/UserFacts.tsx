import { StyleSheet, View } from 'react-native'

import { type AnyColor, SideBySide, Text, type Theme, useStyles } from '@/ui'

type UserFactsProps = { facts: readonly { label: string; value: string | number; color?: AnyColor }[] }

/** Short facts side by side, each under its name. */
export function UserFacts({ facts }: UserFactsProps) {
  const styles = useStyles(createStyles)
  return (
    <SideBySide style={styles.row}>
      {facts.map(({ label, value, color }) => (
        <View key={label} style={styles.cell}>
          <Text variant="overline" numberOfLines={1} style={styles.label}>
            {label}
          </Text>
          <Text variant="label" color={color} numberOfLines={2} align="center">
            {value}
          </Text>
        </View>
      ))}
    </SideBySide>
  )
}

const createStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    row: { gap: space.small },
    cell: {
      flexGrow: 1,
      alignItems: 'center',
      gap: 2,
      paddingVertical: 6,
      paddingHorizontal: 4,
      borderRadius: radius.medium,
      backgroundColor: colors.fill,
    },
    label: { fontSize: 10, lineHeight: 13, letterSpacing: 0.2 },
  })
