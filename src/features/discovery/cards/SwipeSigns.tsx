/*
 * Lays three large icons over the top card and fades each in as the card nears that swipe's
 * threshold. The shared values drive them directly, without rendering.
 */
import Frown from 'lucide-react-native/icons/frown'
import Heart from 'lucide-react-native/icons/heart'
import Zap from 'lucide-react-native/icons/zap'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { type AnimatedStyle, interpolate, useAnimatedStyle } from 'react-native-reanimated'

import { Icon, type IconGlyph } from '@/ui'

import { GOLD, GREEN, RED } from './colors'
import { type CardPlace, type SwipeThresholds } from './swipeMotion'

/** The icon of the pending swipe (like, skip, fast track); it grows with the distance. */
export function SwipeSigns({ place: { x, y }, thresholds }: { place: CardPlace; thresholds: SwipeThresholds }) {
  const { across, up } = thresholds
  // Each style turns its direction into a positive distance, so left and up are negated. A
  // diagonal drag can show two icons at once.
  const like = useAnimatedStyle(() => grown(x.get(), across))
  const skip = useAnimatedStyle(() => grown(-x.get(), across))
  const fastTrack = useAnimatedStyle(() => grown(-y.get(), up))
  return (
    <View pointerEvents="none" aria-hidden style={StyleSheet.absoluteFill}>
      <Sign icon={Heart} color={GREEN} motion={like} />
      <Sign icon={Frown} color={RED} motion={skip} isOutline />
      <Sign icon={Zap} color={GOLD} motion={fastTrack} />
    </View>
  )
}

/**
 * Shorter drags show no icon, so a slight touch doesn't make one flicker.
 */
const FIRST_SEEN = 20

/**
 * With a threshold of 100, a distance of 60 gives (60 - 20) / 80 = 0.5, so half opacity at scale
 * 1. At the threshold the icon is opaque at scale 1.5, and clamping keeps it there.
 */
function grown(way: number, threshold: number) {
  'worklet'
  const progress = interpolate(way, [FIRST_SEEN, threshold], [0, 1], 'clamp')
  return { opacity: progress, transform: [{ scale: 0.5 + progress }] }
}

type SignProps = { icon: IconGlyph; color: string; motion: AnimatedStyle<ViewStyle>; isOutline?: boolean }

const Sign = ({ icon, color, motion, isOutline = false }: SignProps) => (
  <Animated.View style={[styles.sign, motion]}>
    <Icon icon={icon} size={110} color={color} isFilled={!isOutline} />
  </Animated.View>
)

const styles = StyleSheet.create({
  sign: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', paddingBottom: '30%' },
})
