import { LinearGradient } from 'expo-linear-gradient'
import Images from 'lucide-react-native/icons/images'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions } from 'react-native'
import Animated, { Extrapolation, interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { plural, useI18n } from '@/core/i18n'
import { GlassSurface, Icon, Photo, Text } from '@/ui'

const HEIGHT = 450
const LOWEST = 200
/** Of the window, for the head of the sheet and the bar over its end. */
const KEPT_FREE = 402

/** A low window has a lower photo, so that the title of the listing is in sight. */
export function useHeroHeight(): number {
  const { height } = useWindowDimensions()
  return Math.max(LOWEST, Math.min(HEIGHT, height - KEPT_FREE))
}

type HeroProps = {
  photo: string | undefined
  /** Null until it is known. */
  photoCount: number | null
  scrollY: SharedValue<number>
}

/** The first photo, from edge to edge. The sheet moves up over it, and drawing the page down enlarges it. */
export function Hero({ photo, photoCount, scrollY }: HeroProps) {
  const { t } = useI18n()
  // A photo that a card has shown is there at once; one that has to come fades in.
  const [isKnown] = useState(photo !== undefined)
  const height = useHeroHeight()
  const follow = useAnimatedStyle(() => {
    const half = height / 2
    const y = scrollY.get()
    return {
      transform: [
        // Half as fast as the sheet. Drawn down, it goes along, so that no gap opens above it while it grows.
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
        <GlassSurface tint="rgba(0,0,0,0.45)" style={styles.pill}>
          <Icon icon={Images} size={15} color="#ffffff" />
          <Text variant="label" color="#ffffff">
            {t(plural(photoCount, countTexts), { count: photoCount })}
          </Text>
        </GlassSurface>
      )}
    </Animated.View>
  )
}

const countTexts = {
  one: 'offer.detail.hero.photoCountOne',
  few: 'offer.detail.hero.photoCountFew',
  many: 'offer.detail.hero.photoCountMany',
} as const

const styles = StyleSheet.create({
  hero: { position: 'absolute', top: 0, left: 0, right: 0 },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 280, maxHeight: '100%' },
  // Just above the edge of the sheet.
  pill: {
    position: 'absolute',
    right: 18,
    bottom: 92,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 32,
    paddingHorizontal: 12,
    borderRadius: 16,
  },
})
