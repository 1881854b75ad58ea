/*
 * Lays out a centred column of texts below the radar: eyebrow, brand title, divider, status pill
 * and city line. Sizes and position come from the ritual's layout, the accent colour and city from
 * the caller. The pill's animated styles are built once, outside the components, and follow the
 * `reveal` track, so no React state changes while they play.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { animateTrack, Text, withAlpha } from '@/ui'

import { type RitualLayout } from './ritualLayout'
import { reveal } from './ritualTimeline'

type BrandBlockProps = { layout: RitualLayout; color: string; city: string }

/** Brand, status and city, on the housing below the radar. */
export function BrandBlock({ layout, color, city }: BrandBlockProps) {
  const { t } = useI18n()
  const { fonts, brandInset, trenchTop, trenchSize } = layout
  const eyebrow = {
    fontSize: fonts.brandEyebrow,
    lineHeight: fonts.brandEyebrow + 4,
    letterSpacing: 0.38 * fonts.brandEyebrow,
  }
  // The column starts 24 below the trench, and equal insets on both sides keep it centred. The
  // texts ignore the system's font scaling, because the layout has already fixed their sizes; the
  // title shrinks to 82% at the least to stay on one line.
  return (
    <View style={[styles.block, { top: trenchTop + trenchSize + 24, left: brandInset, right: brandInset }]}>
      <Text maxFontSizeMultiplier={1} style={[styles.eyebrow, eyebrow]}>
        {t('radar.ritual.eyebrow')}
      </Text>
      <Text
        maxFontSizeMultiplier={1}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.82}
        style={[styles.title, { fontSize: fonts.brandTitle, lineHeight: Math.round(fonts.brandTitle * 1.2) }]}
      >
        {t('radar.ritual.brand')}
      </Text>
      <View style={styles.divider} />
      <StatusPill color={color} fontSize={fonts.statusText} />
      <CityLine city={city} fontSize={fonts.cityLabel} />
    </View>
  )
}

/** Appears with the map, then lights up. */
function StatusPill({ color, fontSize }: { color: string; fontSize: number }) {
  const { t } = useI18n()
  // The lit look is a layer of its own over the dim pill, so lighting up needs a change of opacity
  // alone, not of border, background and shadow.
  const lit = {
    borderColor: withAlpha(color, 0.4),
    backgroundColor: withAlpha(color, 0.094),
    boxShadow: `0px 0px 16px ${withAlpha(color, 0.65)}`,
  }
  return (
    <Animated.View style={[styles.pill, pillComes]}>
      <Animated.View style={[styles.light, lit, lightsUp]} />
      <Animated.View style={[styles.status, textLightsUp]}>
        <View style={[styles.dot, { backgroundColor: color }]} />
        <Text
          maxFontSizeMultiplier={1}
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.85}
          style={[styles.statusText, { color, fontSize, lineHeight: fontSize + 4 }]}
        >
          {t('radar.ritual.done')}
        </Text>
      </Animated.View>
    </Animated.View>
  )
}

/**
 * Between phases 0.48 and 0.72 the pill fades in and grows: at 0.6 it is half opaque at scale
 * 0.97.
 */
const pillComes = animateTrack(
  reveal,
  phase => ({
    opacity: interpolate(phase, [0.48, 0.72], [0, 1]),
    transform: [{ scale: interpolate(phase, [0.48, 0.72], [0.94, 1]) }],
  }),
  [0.48, 0.72],
)
/**
 * This opacity multiplies with that of the pill around it: at phase 0.6 the light has 0.2 of its
 * own and the pill 0.5, so 0.1 shows.
 */
const lightsUp = animateTrack(reveal, phase => ({ opacity: interpolate(phase, [0.5, 1], [0, 1]) }), [0.5, 1])
/**
 * Starts at 0.3 rather than 0, so the words can be read faintly before the pill is fully lit.
 */
const textLightsUp = animateTrack(reveal, phase => ({ opacity: interpolate(phase, [0.5, 1], [0.3, 1]) }), [0.5, 1])

/** The city between two ornaments. */
function CityLine({ city, fontSize }: { city: string; fontSize: number }) {
  // The ornaments are drawn for a font size of 15 and scale with it: at 12 the scale is 0.8 and
  // the gap is 11.
  const scale = fontSize / 15
  return (
    <View style={[styles.city, { gap: Math.round(14 * scale) }]}>
      <Ornament scale={scale} />
      <Text
        maxFontSizeMultiplier={1}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        style={[styles.cityText, { fontSize, lineHeight: Math.round(fontSize * 1.3) }]}
      >
        {city.toUpperCase()}
      </Text>
      <Ornament scale={scale} />
    </View>
  )
}

/**
 * Symmetric about its pearl, so the same drawing serves on both sides of the city.
 */
function Ornament({ scale }: { scale: number }) {
  // The minimum of 2 keeps a small tear visible. The style's `scaleX` then narrows the drawn shape
  // to 55% but not its place in the row, so the gaps look wider than their number.
  const tear = (opacity: number) => [
    styles.tear,
    { width: Math.max(2, Math.round(2.5 * scale)), height: Math.round(14 * scale), opacity },
  ]
  // The pearl's fixed corner radius of 4 gives a full circle up to a diameter of 8.
  const dot = Math.max(3, Math.round(4 * scale))
  return (
    <View style={[styles.ornament, { gap: Math.round(5 * scale) }]}>
      <View style={tear(0.28)} />
      <View style={tear(0.5)} />
      <View style={[styles.pearl, { width: dot, height: dot }]} />
      <View style={tear(0.5)} />
      <View style={tear(0.28)} />
    </View>
  )
}

/**
 * `light` has a margin of -1 because an absolute child is placed inside its parent's border: the
 * margin lets it cover that 1-wide border too. The texts in the rows can shrink, which leaves room
 * for the dot and the ornaments.
 */
const styles = StyleSheet.create({
  block: { position: 'absolute', alignItems: 'center' },
  eyebrow: { marginBottom: 6, color: 'rgba(244,232,204,0.55)', fontWeight: '800' },
  title: { color: '#F4E8CC', fontWeight: '900', letterSpacing: -0.3 },
  divider: { width: '45%', height: 1, marginVertical: 12, backgroundColor: 'rgba(203,161,53,0.3)' },
  pill: {
    maxWidth: '100%',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.06)',
    backgroundColor: 'rgba(0,0,0,0.28)',
  },
  light: { ...StyleSheet.absoluteFill, margin: -1, borderRadius: 16, borderWidth: 1 },
  status: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  statusText: { flexShrink: 1, fontWeight: '800', letterSpacing: 1.5 },
  city: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    width: '100%',
    marginTop: 12,
    paddingHorizontal: 4,
  },
  cityText: { flexShrink: 1, color: '#ffffff', fontWeight: '800', letterSpacing: 0.8, textAlign: 'center' },
  ornament: { flexDirection: 'row', alignItems: 'center' },
  tear: { borderRadius: 7, backgroundColor: '#ffffff', transform: [{ scaleX: 0.55 }] },
  pearl: { borderRadius: 4, backgroundColor: 'rgba(255,255,255,0.92)' },
})
