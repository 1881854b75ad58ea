import ChevronDown from 'lucide-react-native/icons/chevron-down'
import { type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { FadeInUp } from 'react-native-reanimated'

import { Icon, type IconGlyph } from '../Icon'
import { transition } from '../motion/transition'
import { Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type AnyColor, type Theme } from '../theme/tokens'
import { Touchable } from '../Touchable'
import { withHaptic } from '../withHaptic'

export type CollapsibleProps = {
  title: string
  /** Small and grey above the title. */
  overline?: string
  subtitle?: ReactNode
  icon?: IconGlyph
  color?: AnyColor
  /** Instead of `icon`: an animated one. */
  left?: ReactNode
  /** Before the chevron: a count, a pill. */
  right?: ReactNode
  isOpen: boolean
  onToggle: () => void
  /** For screen readers, if the title and "expanded" don't say enough. */
  label?: string
  /** Style of the heading. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** A heading that opens and closes what is below it. */
export function Collapsible(props: CollapsibleProps) {
  const { title, overline, subtitle, icon, color, left, right, isOpen, onToggle, label, style, children } = props
  const styles = useStyles(createStyles)
  return (
    <View>
      <Touchable
        label={label}
        aria-expanded={isOpen}
        pressedScale={0.99}
        onPress={withHaptic('selection', onToggle)}
        style={[styles.heading, style]}
      >
        {left}
        {icon && <Icon icon={icon} color={color} />}
        <View style={styles.texts}>
          {overline !== undefined && <Text variant="overline">{overline}</Text>}
          <Text variant="heading" color={color}>
            {title}
          </Text>
          {subtitle !== undefined && <Text variant="caption">{subtitle}</Text>}
        </View>
        {right}
        <Animated.View style={[styles.chevron, turn, isOpen && styles.turned]}>
          <Icon icon={ChevronDown} color="textMuted" />
        </Animated.View>
      </Touchable>
      {isOpen && <Animated.View entering={FadeInUp.duration(240)}>{children}</Animated.View>}
    </View>
  )
}

const turn = transition(['transform'], 240)

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    heading: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      minHeight: 48,
      paddingVertical: space.small,
    },
    texts: { flex: 1, gap: 1 },
    chevron: { transform: [{ rotate: '0deg' }] },
    turned: { transform: [{ rotate: '180deg' }] },
  })
