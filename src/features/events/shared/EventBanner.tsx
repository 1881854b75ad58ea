import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { type AnyColor, colorOf, Icon, type IconGlyph, Pill, Text, Touchable, useTheme, withAlpha } from '@/ui'

type EventBannerProps = {
  icon: IconGlyph
  color: AnyColor
  title: string
  /** Beside the title. */
  mark?: ReactNode
  text: string
  /** Says what a press opens. */
  action: string
  onPress: () => void
}

/** Shows an event on the page of its listing. */
export function EventBanner({ icon, color, title, mark, text, action, onPress }: EventBannerProps) {
  const theme = useTheme()
  const tint = colorOf(theme, color)
  const ground = { backgroundColor: withAlpha(tint, theme.isDark ? 0.18 : 0.1), borderColor: withAlpha(tint, 0.35) }
  return (
    <Touchable onPress={onPress} pressedScale={0.985} style={[styles.banner, ground]}>
      <View style={[styles.square, { backgroundColor: tint }]}>
        <Icon icon={icon} size={22} color="onAccent" />
      </View>
      <View style={styles.texts}>
        <View style={styles.top}>
          <Text variant="strong">{title}</Text>
          {mark}
        </View>
        <Text variant="caption">{text}</Text>
        <Pill title={action} color={color} style={styles.action} />
      </View>
      <Icon icon={ChevronRight} size={18} color="textFaint" />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  banner: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: 18, borderWidth: 1 },
  square: { alignItems: 'center', justifyContent: 'center', width: 42, height: 42, borderRadius: 13 },
  texts: { flex: 1, gap: 2 },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  action: { marginTop: 4 },
})
