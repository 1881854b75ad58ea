import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, type IconGlyph } from '../Icon'
import { Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

export type EmptyStateProps = {
  icon: IconGlyph
  title: string
  text?: string
  /** A button. */
  action?: ReactNode
}

export function EmptyState({ icon, title, text, action }: EmptyStateProps) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.state}>
      <View style={styles.disc}>
        <Icon icon={icon} size={30} color="textMuted" strokeWidth={1.8} />
      </View>
      <Text variant="heading" align="center">
        {title}
      </Text>
      {text !== undefined && (
        <Text color="textMuted" align="center" style={styles.text}>
          {text}
        </Text>
      )}
      {action !== undefined && <View style={styles.action}>{action}</View>}
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    state: { alignItems: 'center', paddingVertical: space.huge, paddingHorizontal: space.large, gap: 6 },
    disc: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 68,
      height: 68,
      marginBottom: space.medium,
      borderRadius: 34,
      backgroundColor: colors.fill,
    },
    text: { maxWidth: 300, fontSize: 15, lineHeight: 21 },
    action: { marginTop: space.large },
  })
