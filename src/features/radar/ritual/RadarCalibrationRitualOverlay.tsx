/*
 * Plays the calibration ritual over the whole screen. On mount it starts the sound and sets timers
 * for the haptics and the two callbacks, while the backdrop and the machine animate on their own
 * by the same timeline constants. The timers and the animations don't wait for each other, so a
 * moment has to be changed in the timeline, not here.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { interpolate } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { type TransactionType } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { playSound } from '@/platform/sounds'
import { animateTrack } from '@/ui'

import { RadarMachine } from './RadarMachine'
import { BLIPS, FLY_AWAY_START, flyAway, GLASS_BREAKS, reveal, REVEAL_START, RITUAL_END } from './ritualTimeline'

type RadarCalibrationRitualOverlayProps = {
  cityLabel: string
  transactionType: TransactionType
  matchingOffersCount: number
  /** Called when the machine starts to fly away: the moment to apply the calibration. */
  onFlyAwayBegin: () => void
  /** Called when the animation has ended. */
  onComplete: () => void
}

/** Full-screen animation of a radar that searches, finds and flies away. Plays once, on mount. */
export function RadarCalibrationRitualOverlay(props: RadarCalibrationRitualOverlayProps) {
  const { cityLabel, transactionType, matchingOffersCount } = props
  const { t } = useI18n()
  // Effect events call the newest callbacks, though the effect below runs on mount alone; a parent
  // that renders again doesn't restart the ritual.
  const beginFlyAway = useEffectEvent(props.onFlyAwayBegin)
  const complete = useEffectEvent(props.onComplete)

  useEffect(() => {
    haptic('heavy')
    const stopSound = playSound(require('../../../../assets/sounds/radar.mp3'))
    // Every delay counts from mount. The blips' haptics use the same `litAt` as their flares on
    // the radar's face.
    const timers = [
      ...BLIPS.map(({ litAt }) => setTimeout(() => haptic('light'), litAt)),
      setTimeout(() => haptic('success'), REVEAL_START),
      setTimeout(() => haptic('warning'), GLASS_BREAKS),
      setTimeout(() => beginFlyAway(), FLY_AWAY_START),
      setTimeout(() => complete(), RITUAL_END),
    ]
    // Leaving early cancels what is still pending, so a callback not yet called never comes.
    return () => {
      timers.forEach(clearTimeout)
      stopSound()
    }
  }, [])

  return (
    <View role="img" aria-label={t('radar.ritual.brand')} style={StyleSheet.absoluteFill}>
      <Animated.View style={[StyleSheet.absoluteFill, clearsForFlight]}>
        <Animated.View style={[StyleSheet.absoluteFill, dims]}>
          <LinearGradient colors={['#040406', '#0E0E12', '#040406']} style={StyleSheet.absoluteFill} />
        </Animated.View>
      </Animated.View>
      <RadarMachine
        color={transactionType === 'RENT' ? '#00D1FF' : '#39FF14'}
        city={cityLabel.trim() || t('radar.ritual.anyCity')}
        matchCount={matchingOffersCount}
      />
    </View>
  )
}

/**
 * Dimming and clearing sit on nested views because both set opacity, and nested opacities
 * multiply: 0.15 after the reveal becomes about 0.05 when the flight is at 0.2.
 */
const dims = animateTrack(reveal, phase => ({ opacity: interpolate(phase, [0, 1], [1, 0.15]) }))
const clearsForFlight = animateTrack(flyAway, progress => ({
  opacity: interpolate(progress, [0, 0.2, 1], [1, 0.35, 0]),
}))
