import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, type IconGlyph } from '../Icon'
import { Text } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

export type BannerProps = {
  tone?: 'info' | 'success' | 'warning' | 'danger' | 'accent'
  icon: IconGlyph
  title?: string
  /** A text, with bold parts if need be. */
  children?: ReactNode
  /** Announced by screen readers at once, for banners that respond to an action. */
  isAlert?: boolean
}

/** A notice about the page it is on. */
export function Banner({ tone = 'info', icon, title, children, isAlert = false }: BannerProps) {
  const { colors } = useTheme()
  const styles = useStyles(createStyles)
  return (
    <View style={[styles.banner, { backgroundColor: colors[`${tone}Soft`] }]}>
      <Icon icon={icon} size={20} color={tone} />
      <View style={styles.texts}>
        {title !== undefined && <Text variant="label">{title}</Text>}
        {children !== undefined && (
          <Text variant="caption" color="text" role={isAlert ? 'alert' : undefined}>
            {children}
          </Text>
        )}
      </View>
    </View>
  )
}

const createStyles = ({ space, radius }: Theme) =>
  StyleSheet.create({
    banner: { flexDirection: 'row', gap: space.medium, padding: space.large - 2, borderRadius: radius.large },
    texts: { flex: 1, gap: 2, justifyContent: 'center' },
  })
