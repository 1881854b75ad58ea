import { LinearGradient } from 'expo-linear-gradient'
import Images from 'lucide-react-native/icons/images'
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { Extrapolation, interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { plural, useI18n } from '@/core/i18n'
import { GlassSurface, Icon, Photo, Text, ThemeProvider } from '@/ui'

type ListingHeroProps = {
  height: number
  photo: string | undefined
  /** Null until it is known. */
  photoCount: number | null
  scrollY: SharedValue<number>
}

/** The first photo, edge to edge. The sheet scrolls over it, and pulling the page down enlarges it. */
export function ListingHero({ height, photo, photoCount, scrollY }: ListingHeroProps) {
  const { t } = useI18n()
  // A photo that a card has shown is cached and appears at once; others fade in.
  const [isKnown] = useState(photo !== undefined)
  const follow = useAnimatedStyle(() => {
    const half = height / 2
    const y = scrollY.get()
    return {
      transform: [
        // Parallax: half as fast as the sheet. Pulled down, the photo follows, so that no gap opens above it.
        { translateY: interpolate(y, [-height, 0, height], [half, 0, -half], Extrapolation.CLAMP) },
        { scale: interpolate(y, [-height, 0], [2, 1], Extrapolation.CLAMP) },
      ],
    }
  })
  return (
    <Animated.View pointerEvents="none" style={[styles.hero, { height }, follow]}>
      <Photo source={photo} fadeMs={isKnown ? 0 : 500} style={StyleSheet.absoluteFill} />
      <LinearGradient colors={['transparent', 'rgba(0,0,0,0.6)']} style={styles.shade} />
      {photoCount !== null && (
        <ThemeProvider mode="dark">
          <GlassSurface style={[styles.pill, { bottom: Math.min(92, height - BUTTONS) }]}>
            <Icon icon={Images} size={15} />
            <Text variant="label">{t(plural(photoCount, countTexts), { count: photoCount })}</Text>
          </GlassSurface>
        </ThemeProvider>
      )}
    </Animated.View>
  )
}

const countTexts = {
  one: 'offer.detail.hero.photoCountOne',
  few: 'offer.detail.hero.photoCountFew',
  many: 'offer.detail.hero.photoCountMany',
} as const

/** Height of the round buttons and the pill below them. */
const BUTTONS = 98

const styles = StyleSheet.create({
  hero: { position: 'absolute', top: 0, left: 0, right: 0 },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 280, maxHeight: '100%' },
  // Just above the edge of the sheet.
  pill: {
    position: 'absolute',
    right: 18,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 32,
    paddingHorizontal: 12,
    borderRadius: 16,
  },
})
