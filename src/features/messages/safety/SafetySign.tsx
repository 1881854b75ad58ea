import { StyleSheet, View } from 'react-native'

import { Icon, type IconGlyph, Text, type Theme, useStyles } from '@/ui'

type SafetySignProps = { icon: IconGlyph; color?: 'danger' | 'success'; title: string; subtitle?: string }

/** The header of a sheet. */
export function SafetySign({ icon, color = 'danger', title, subtitle }: SafetySignProps) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.sign}>
      <View style={[styles.disc, styles[color]]}>
        <Icon icon={icon} size={28} color={color} />
      </View>
      <Text variant="title" align="center">
        {title}
      </Text>
      {Boolean(subtitle) && (
        <Text variant="caption" align="center" numberOfLines={3}>
          {subtitle}
        </Text>
      )}
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    sign: { alignItems: 'center', gap: space.small, paddingTop: space.small },
    disc: { alignItems: 'center', justifyContent: 'center', width: 60, height: 60, borderRadius: 30 },
    danger: { backgroundColor: colors.dangerSoft },
    success: { backgroundColor: colors.successSoft },
  })
