import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, {
  type CSSAnimationProperties,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { playSound } from '@/platform/sounds'
import { animateTrack, type ColorName, colorOf, spring, Text, useTheme, withAlpha } from '@/ui'

import { ScanDisc } from './ScanDisc'

type LegacyScanProps = {
  color: ColorName
  matchCount: number
  /** Called when the new calibration should take effect. */
  onCommit: () => void
  /** Called when the animation has ended. */
  onEnd: () => void
}

const LIGHT_TAPS = [100, 300, 480, 630, 750, 850, 930, 990, 1040, 1080, 1110]
const HEAVY_TAPS = [1130, 1140, 1150, 3950, 4100]
const FLASH_START = 3800
const FOUND = 3950
const COMMIT = 6800
const END = 7200

/** Animation of a radar disc that tips over and shows the number of matches. Plays once, on mount. */
export function LegacyScan({ matchCount, ...props }: LegacyScanProps) {
  const { t } = useI18n()
  const color = colorOf(useTheme(), props.color)
  const [hasFound, setHasFound] = useState(false)
  const commit = useEffectEvent(props.onCommit)
  const end = useEffectEvent(props.onEnd)

  useEffect(() => {
    const stopSound = playSound(require('../../../../assets/sounds/radar.mp3'))
    const timers = [
      ...LIGHT_TAPS.map(ms => setTimeout(() => haptic('light'), ms)),
      ...HEAVY_TAPS.map(ms => setTimeout(() => haptic('heavy'), ms)),
      setTimeout(() => haptic('success'), FLASH_START),
      setTimeout(() => setHasFound(true), FOUND),
      setTimeout(() => commit(), COMMIT),
      setTimeout(() => end(), END),
    ]
    return () => {
      timers.forEach(clearTimeout)
      stopSound()
    }
  }, [])

  const glow = { color, textShadowColor: withAlpha(color, 0.8), textShadowRadius: 16 }
  return (
    <Animated.View style={[styles.scan, leave]}>
      {hasFound ? (
        <Result>
          <Text variant="label" style={[styles.count, glow]}>
            {matchCount}
          </Text>
          <Text variant="heading" color="#ffffff">
            {t('radar.calibration.legacy.matchedOffers')}
          </Text>
          <Text variant="badge" color="rgba(255,255,255,0.5)">
            {t('radar.calibration.legacy.scanBrand')}
          </Text>
        </Result>
      ) : (
        <>
          <ScanDisc color={color} />
          <View style={styles.captions}>
            <Text variant="heading" style={glow}>
              {t('radar.calibration.legacy.scanTopography')}
            </Text>
            <Text variant="badge" color="rgba(255,255,255,0.5)">
              {t('radar.calibration.legacy.scanKinetic')}
            </Text>
          </View>
        </>
      )}
      <Animated.View pointerEvents="none" style={[styles.flash, flash]} />
    </Animated.View>
  )
}

function Result({ children }: { children: ReactNode }) {
  const scale = useSharedValue(0.5)
  useEffect(() => scale.set(withSpring(1, spring(6, 35))), [scale])
  const grow = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))
  return <Animated.View style={[styles.result, grow]}>{children}</Animated.View>
}

const ease = Easing.inOut(Easing.quad)
const fade = (opacity: number): ViewStyle => ({ opacity })

const flash = animateTrack(
  {
    start: FLASH_START,
    from: 0,
    moves: [
      { to: 1, ms: FOUND - FLASH_START, ease },
      { to: 0, ms: 800, ease },
    ],
  },
  fade,
)
const leave: CSSAnimationProperties<ViewStyle> = animateTrack(
  { start: COMMIT, from: 1, moves: [{ to: 0, ms: END - COMMIT, ease }] },
  fade,
)

const styles = StyleSheet.create({
  scan: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: 'rgba(0,0,0,0.9)',
  },
  captions: { position: 'absolute', bottom: 80, alignItems: 'center', gap: 6 },
  result: { alignItems: 'center', gap: 8 },
  count: { fontSize: 130, lineHeight: 150, fontWeight: '800' },
  flash: { ...StyleSheet.absoluteFill, backgroundColor: '#ffffff' },
})
