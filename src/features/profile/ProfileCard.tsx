import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { profileListCardFaceStyle, profileListCardShellStyle } from '@/features/account'
import { type ColorName, Icon, type IconGlyph, Text, type Theme, Touchable, useStyles } from '@/ui'

export function ProfileCard({ title, children }: { title?: string; children: ReactNode }) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.section}>
      {title !== undefined && (
        <Text variant="overline" style={styles.title}>
          {title}
        </Text>
      )}
      <View style={styles.shell}>
        <View style={styles.face}>{children}</View>
      </View>
    </View>
  )
}

type ProfileRowProps = {
  icon: IconGlyph
  color: ColorName
  title: string
  subtitle?: string
  /** Without it the row only tells something. */
  onPress?: () => void
}

export function ProfileRow({ icon, color, title, subtitle, onPress }: ProfileRowProps) {
  const styles = useStyles(createStyles)
  return (
    <Touchable
      role={onPress ? 'button' : 'none'}
      label={subtitle ? `${title}, ${subtitle}` : title}
      disabled={!onPress}
      onPress={onPress}
      pressedScale={0.99}
      style={styles.row}
    >
      <Icon icon={icon} color={color} />
      <View style={styles.texts}>
        <Text variant="strong">{title}</Text>
        {subtitle !== undefined && <Text variant="caption">{subtitle}</Text>}
      </View>
      {onPress && <Icon icon={ChevronRight} size={18} color="textFaint" />}
    </Touchable>
  )
}

const createStyles = ({ isDark, space }: Theme) =>
  StyleSheet.create({
    section: { gap: space.small },
    title: { marginLeft: space.medium },
    shell: profileListCardShellStyle(isDark),
    face: profileListCardFaceStyle(isDark),
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      minHeight: 56,
      paddingHorizontal: space.large,
      paddingVertical: 10,
    },
    texts: { flex: 1 },
  })
