import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { Children, memo, type ReactNode } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'

import { Card } from '../Card'
import { Icon, type IconGlyph } from '../Icon'
import { IsCompactText, Text } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf, type Theme } from '../theme/tokens'
import { Touchable } from '../Touchable'

export type InfoRowProps = {
  title: string
  icon?: IconGlyph
  /** Colour of the icon. */
  color?: AnyColor
  /** White icon on a coloured square, for settings. */
  hasWell?: boolean
  /** An explanation under the title, with coloured parts if need be. */
  subtitle?: ReactNode
  /** A text at the right. */
  value?: ReactNode
  /** At the right: a switch, a `TextField` that `isInline`, step buttons, a count. */
  right?: ReactNode
  /** Makes the row a button, with a chevron where there is no `right`. */
  onPress?: () => void
  /** For screen readers, if the visible texts don't say enough. */
  label?: string
  disabled?: boolean
}

/** A row of an `InfoGroup`: a fact, a setting or a link. */
export const InfoRow = memo(function InfoRow(props: InfoRowProps) {
  const {
    title,
    icon,
    color = 'accent',
    hasWell = false,
    subtitle,
    value,
    right,
    onPress,
    label,
    disabled = false,
  } = props
  const styles = useStyles(createStyles)
  const content = (
    <IsCompactText value>
      {icon && hasWell && <Well icon={icon} color={color} />}
      {icon && !hasWell && <Icon icon={icon} color={color} />}
      <View style={styles.texts}>
        <View style={styles.top}>
          <Text variant={onPress || icon || right ? 'strong' : 'body'} style={styles.title}>
            {title}
          </Text>
          {value !== undefined && (
            <Text color="textMuted" align="right" style={styles.value}>
              {value}
            </Text>
          )}
        </View>
        {subtitle !== undefined && <Text variant="caption">{subtitle}</Text>}
      </View>
      {right}
      {onPress && right === undefined && <Icon icon={ChevronRight} size={18} color="textFaint" />}
    </IsCompactText>
  )
  if (onPress) {
    return (
      <Touchable
        label={label}
        disabled={disabled}
        onPress={onPress}
        pressedScale={0.99}
        style={[styles.row, disabled && styles.disabled]}
      >
        {content}
      </Touchable>
    )
  }
  return (
    <View
      aria-label={label}
      style={[styles.row, disabled && styles.disabled]}
      pointerEvents={disabled ? 'none' : 'auto'}
    >
      {content}
    </View>
  )
})

function Well({ icon, color }: { icon: IconGlyph; color: AnyColor }) {
  const backgroundColor = colorOf(useTheme(), color)
  return (
    <View style={[wellStyle, { backgroundColor }]}>
      <Icon icon={icon} size={19} color="onAccent" />
    </View>
  )
}

const wellStyle: ViewStyle = {
  alignItems: 'center',
  justifyContent: 'center',
  width: 30,
  height: 30,
  borderRadius: 8,
}

export type InfoGroupProps = {
  /** Small and grey above the group. */
  title?: string
  /** Small and grey under the group. */
  footer?: string
  children: ReactNode
}

/** A card of rows with a line between each two. */
export function InfoGroup({ title, footer, children }: InfoGroupProps) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.group}>
      {title !== undefined && (
        <Text variant="overline" role="heading" style={styles.edge}>
          {title}
        </Text>
      )}
      <Card style={styles.card}>
        {Children.toArray(children).map((row, index) => (
          <View key={index} style={index > 0 && styles.line}>
            {row}
          </View>
        ))}
      </Card>
      {footer !== undefined && (
        <Text variant="caption" style={styles.edge}>
          {footer}
        </Text>
      )}
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      minHeight: 54,
      paddingHorizontal: space.large,
      paddingVertical: 10,
    },
    disabled: { opacity: 0.35 },
    texts: { flex: 1, gap: 1 },
    top: { flexDirection: 'row', gap: space.medium },
    title: { flexShrink: 1 },
    // A long value wraps, and leaves the title room for its longest word.
    value: { flex: 1, minWidth: '40%' },
    group: { gap: space.small },
    edge: { marginHorizontal: space.large },
    card: { padding: 0 },
    line: { borderTopWidth: 1, borderTopColor: colors.separator },
  })
