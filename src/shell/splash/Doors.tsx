/*
 * Covers the splash with two halves that meet in the middle and move apart as `doorOpen` goes from
 * 0 to 1. Each half carries a golden edge on its inner side, and both edges follow the same glow
 * track. The right half mirrors the left one, including the direction of its sheen.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'

import { animateTrack } from '@/ui'

import { WIDTH } from './measures'
import { type SplashTimeline } from './timeline'

/** Two black halves that slide apart and let the app be seen. */
export function Doors({ doorOpen, doorEdgeGlow }: Pick<SplashTimeline, 'doorOpen' | 'doorEdgeGlow'>) {
  const glow = animateTrack(doorEdgeGlow, opacity => ({ opacity }))
  // With a WIDTH of 400, a fully open door has moved by 250: 200 for its own half and 50 more,
  // which also takes the light around its edge out of view. `side` gives the direction.
  const slide = (side: -1 | 1) =>
    animateTrack(doorOpen, open => ({ transform: [{ translateX: side * open * (WIDTH / 2 + 50) }] }))
  return (
    <>
      <Animated.View style={[styles.door, styles.left, slide(-1)]}>
        <LinearGradient colors={sheen} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={StyleSheet.absoluteFill} />
        <Animated.View style={[styles.edge, styles.rightEdge, glow]} />
      </Animated.View>
      <Animated.View style={[styles.door, styles.right, slide(1)]}>
        <LinearGradient colors={sheen} start={{ x: 1, y: 0 }} end={{ x: 0, y: 1 }} style={StyleSheet.absoluteFill} />
        <Animated.View style={[styles.edge, styles.leftEdge, glow]} />
      </Animated.View>
    </>
  )
}

const sheen = ['rgba(255,255,255,0.045)', 'rgba(255,255,255,0)', 'rgba(255,255,255,0.025)'] as const

const styles = StyleSheet.create({
  door: { position: 'absolute', top: 0, bottom: 0, backgroundColor: '#000000' },
  left: { left: 0, right: '50%' },
  right: { left: '50%', right: 0 },
  edge: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: 2.5,
    backgroundColor: '#D4AF37',
    boxShadow: '0px 0px 18px 2px #D4AF37',
  },
  leftEdge: { left: 0 },
  rightEdge: { right: 0 },
})
