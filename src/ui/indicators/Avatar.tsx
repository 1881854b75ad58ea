import { LinearGradient } from 'expo-linear-gradient'
import User from 'lucide-react-native/icons/user-round'
import { StyleSheet, View } from 'react-native'

import { Photo } from '../photos/Photo'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf, textColorOf, withAlpha } from '../theme/tokens'

export type AvatarProps = {
  source: string | null | undefined
  size?: number
  /** Shown if there is no photo. */
  initials?: string
  /** Background of the initials: a tint, or two colours for a gradient under white letters. */
  color?: AnyColor | readonly [string, string]
  /** A rounded square instead of a circle, for direct messages. */
  isSquare?: boolean
}

export function Avatar({ source, size = 44, initials, color = 'accent', isSquare = false }: AvatarProps) {
  const frame = { width: size, height: size, borderRadius: isSquare ? Math.round(size * 0.3) : size / 2 }
  return (
    <Photo
      source={source}
      icon={User}
      fallback={initials ? <Initials text={initials} color={color} size={size} /> : undefined}
      style={frame}
    />
  )
}

type InitialsProps = { text: string; color: NonNullable<AvatarProps['color']>; size: number }

function Initials({ text, color, size }: InitialsProps) {
  const theme = useTheme()
  const fontSize = Math.round(size * 0.32)
  const isTint = typeof color === 'string'
  return (
    // Screen readers read the name beside it.
    <View aria-hidden style={styles.ground}>
      {isTint ? (
        <View
          style={[
            StyleSheet.absoluteFill,
            { backgroundColor: withAlpha(colorOf(theme, color), theme.isDark ? 0.18 : 0.12) },
          ]}
        />
      ) : (
        <LinearGradient colors={color} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={StyleSheet.absoluteFill} />
      )}
      <Text
        allowFontScaling={false}
        color={isTint ? textColorOf(theme, color) : 'onAccent'}
        style={{ fontSize, lineHeight: Math.round(fontSize * 1.3), fontWeight: '800' }}
      >
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
})
