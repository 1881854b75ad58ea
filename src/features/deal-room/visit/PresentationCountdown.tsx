import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { useNow } from '@/core/hooks'
import { plural, type TextKey, useI18n } from '@/core/i18n'
import { getCountdownParts, pad2 } from '@/domain/timeLeft'
import { backAndForth, LoopingView, Text, useTheme, withAlpha } from '@/ui'

type PresentationCountdownProps = {
  /** When the visit begins, as ISO 8601. */
  presentationIso: string | null
  /** "modal" is grey. */
  variant?: 'panel' | 'modal'
}

/** Days, hours, minutes and seconds until a visit; nothing once it has begun. */
export function PresentationCountdown({ presentationIso, variant = 'panel' }: PresentationCountdownProps) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const { width } = useWindowDimensions()
  const parts = getCountdownParts(presentationIso, useNow())
  if (!parts) return null

  const accent = accents[variant][isDark ? 'dark' : 'light']
  const size = sizes.find(({ upTo }) => width <= upTo)!
  const tile = (value: string, name: TextKey) => (
    <Tile value={value} name={t(name)} accent={accent} size={size} isDark={isDark} />
  )
  return (
    <View
      role="timer"
      style={[styles.block, { backgroundColor: withAlpha(accent, 0.1), borderColor: withAlpha(accent, 0.3) }]}
    >
      <View style={styles.caption}>
        <View style={[styles.dot, { backgroundColor: accent }]} />
        <Text variant="badge" color="textMuted">
          {t('dealroom.countdown.label')}
        </Text>
      </View>
      <View style={styles.tiles}>
        {tile(String(parts.days), plural(parts.days, dayTexts))}
        <Separator color={accent} width={size.gap} />
        {tile(pad2(parts.hours), 'dealroom.countdown.hours')}
        <Separator color={accent} width={size.gap} />
        {tile(pad2(parts.minutes), 'dealroom.countdown.minutes')}
        <Separator color={accent} width={size.gap} />
        <LoopingView motion={beat} style={styles.tile}>
          {tile(pad2(parts.seconds), 'dealroom.countdown.seconds')}
        </LoopingView>
      </View>
    </View>
  )
}

const dayTexts = {
  one: 'dealroom.countdown.dayOne',
  few: 'dealroom.countdown.dayFew',
  many: 'dealroom.countdown.dayMany',
} as const

const accents = {
  panel: { light: '#10b981', dark: '#34d399' },
  modal: { light: '#475569', dark: '#cbd5e1' },
}

/** By the width of the window. */
const sizes = [
  { upTo: 360, digits: 18, name: 7, gap: 8 },
  { upTo: 390, digits: 21, name: 8, gap: 10 },
  { upTo: Infinity, digits: 26, name: 9, gap: 14 },
]

type TileProps = { value: string; name: string; accent: string; size: (typeof sizes)[number]; isDark: boolean }

const Tile = ({ value, name, accent, size, isDark }: TileProps) => (
  <View style={styles.tile}>
    <Text
      color={accent}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={0.45}
      allowFontScaling={false}
      style={[
        styles.value,
        { fontSize: size.digits, lineHeight: size.digits * 1.25 },
        isDark && { textShadowColor: withAlpha(accent, 0.6), textShadowRadius: 8 },
      ]}
    >
      {value}
    </Text>
    <Text variant="badge" color="textMuted" allowFontScaling={false} style={{ fontSize: size.name }}>
      {name}
    </Text>
  </View>
)

const Separator = ({ color, width }: { color: string; width: number }) => (
  <LoopingView motion={blink} style={[styles.separator, { width }]}>
    <View style={[styles.point, { backgroundColor: color }]} />
    <View style={[styles.point, { backgroundColor: color }]} />
  </LoopingView>
)

const beat = backAndForth(700, { from: { opacity: 0.65 }, to: { opacity: 1 } })
const blink = backAndForth(500, { from: { opacity: 0.45 }, to: { opacity: 1 } })

const styles = StyleSheet.create({
  block: { gap: 8, padding: 12, borderRadius: 16, borderWidth: 1 },
  caption: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  tiles: { flexDirection: 'row', alignItems: 'center' },
  tile: { flex: 1, alignItems: 'center' },
  value: { fontWeight: '800', fontVariant: ['tabular-nums'] },
  separator: { alignItems: 'center', gap: 5, paddingBottom: 10 },
  point: { width: 3, height: 3, borderRadius: 2 },
})
