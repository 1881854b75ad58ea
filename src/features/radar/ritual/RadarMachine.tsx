/*
 * Places the radar housing on a full-screen stage, lets it rise, and later flies it off over the
 * top. The window and its insets go into one layout, which the fittings, the glass and the brand
 * block share, so they stay aligned. Entry and exit are separate tracks on nested views, while the
 * lamps blink with CSS animations of their own. The second lamp is timed to settle just as the
 * glass starts to reveal the map.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { memo, useMemo } from 'react'
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties, interpolate } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { animateTrack, useInsets } from '@/ui'

import { BrandBlock } from './BrandBlock'
import { HardwareLED, TitaniumScrew } from './HousingParts'
import { RadarGlass } from './RadarGlass'
import { computeRitualLayout, type RitualLayout } from './ritualLayout'
import { flyAway, powerOn, REVEAL_START } from './ritualTimeline'

type RadarMachineProps = { color: string; city: string; matchCount: number }

/** The whole animation. Runs on the UI thread, so work on the JS thread doesn't make it stutter. */
export const RadarMachine = memo(function RadarMachine({ color, city, matchCount }: RadarMachineProps) {
  const { width, height } = useWindowDimensions()
  const { top, bottom } = useInsets()
  // Depends on four numbers only, so a new color or count doesn't measure the machine again.
  const layout = useMemo(() => computeRitualLayout(width, height, top, bottom), [width, height, top, bottom])
  const { boxWidth, boxHeight, housingRadius, machineBottomPad, isTabletLike } = layout
  // The flight depends on the window, so it is built here and not once for the module. For a
  // window height of 844 and a box height of 534 it ends 844 + 801 = 1645 points higher and, as
  // sin(4.5π) is 1, 280 points to the right.
  const flight = useMemo(() => flyOff(height, boxHeight), [height, boxHeight])
  const housing = { width: boxWidth, height: boxHeight, borderRadius: housingRadius }
  // `flight` and `rise` both set `opacity` and `transform`. On a single view one would replace the
  // other, so each has its own. On phones the machine stands at the bottom: an inset of 34 and a
  // pad of 28 leave 62 points below it.
  return (
    <View
      style={[
        styles.stage,
        {
          paddingTop: top,
          paddingBottom: bottom + machineBottomPad,
          justifyContent: isTabletLike ? 'center' : 'flex-end',
        },
      ]}
    >
      <Animated.View style={flight}>
        <Animated.View style={[styles.housing, housing, rise]}>
          <LinearGradient
            colors={['#32323D', '#121216', '#050508']}
            style={[StyleSheet.absoluteFill, styles.ground, { borderRadius: housingRadius }]}
          />
          <Fittings layout={layout} color={color} />
          <RadarGlass layout={layout} color={color} matchCount={matchCount} />
          <BrandBlock layout={layout} color={color} city={city} />
        </Animated.View>
      </Animated.View>
    </View>
  )
})

/**
 * Starts invisible, 70 points low and at 92% of its size. Halfway it is 35 points low at 96%. The
 * shift comes before the scale, so it isn't scaled itself.
 */
const rise = animateTrack(powerOn, progress => ({
  opacity: progress,
  transform: [{ translateY: 70 * (1 - progress) }, { scale: 0.92 + 0.08 * progress }],
}))

/** Leaves over the top edge of the screen, in widening swings. */
const flyOff = (windowHeight: number, boxHeight: number) =>
  animateTrack(flyAway, progress => ({
    opacity: interpolate(progress, [0, 0.9, 1], [1, 1, 0]),
    transform: [
      { perspective: 1200 },
      { translateX: Math.sin(4.5 * Math.PI * progress) * 280 * progress },
      { translateY: -(windowHeight + 1.5 * boxHeight) * progress ** 1.8 },
      { scale: interpolate(progress, [0, 1], [1, 0.25]) },
      { rotateZ: `${15 * progress}deg` },
      { rotateX: `${30 * progress}deg` },
    ],
  }))

/** The trim line, a screw in each corner, and the lamps. */
function Fittings({ layout, color }: { layout: RitualLayout; color: string }) {
  const { t } = useI18n()
  const { cornerInset: inset, screwSize, ledSize, ledGap, brandInset, fonts } = layout
  const lamp = { size: ledSize, captionSize: fonts.ledCaption }
  // Centers the lamps on the height of the upper screws. With an inset of 16, a screw of 14 and a
  // lamp of 11, the top is 16 + 7 - 5.5 = 17.5 and the left is 16 + 14 + 18 = 48.
  const lamps = { top: inset + screwSize / 2 - ledSize / 2, left: inset + screwSize + 18, gap: ledGap }
  return (
    <>
      <View style={[styles.trim, { top: inset - 2, left: brandInset, right: brandInset }]} />
      <TitaniumScrew size={screwSize} turn={45} style={{ top: inset, left: inset }} />
      <TitaniumScrew size={screwSize} turn={-22} style={{ top: inset, right: inset }} />
      <TitaniumScrew size={screwSize} turn={88} style={{ bottom: inset, left: inset }} />
      <TitaniumScrew size={screwSize} turn={-12} style={{ bottom: inset, right: inset }} />
      <View style={[styles.lamps, lamps]}>
        <HardwareLED {...lamp} color="#FFB800" caption={t('radar.ritual.power')} blink={pulse} />
        <HardwareLED {...lamp} color={color} caption={t('radar.ritual.sync')} blink={flicker} />
      </View>
    </>
  )
}

/**
 * With `alternate`, one iteration is a single fade, up or down, so a full blink takes two. Odd
 * iterations end at full opacity, and the fill mode `both` holds that state afterwards. 31
 * iterations of `REVEAL_START / 31` add up to exactly `REVEAL_START`.
 */
const blink = (animationDuration: number, animationIterationCount: number | 'infinite') =>
  ({
    animationName: { from: { opacity: 0.235 }, to: { opacity: 1 } },
    animationDuration,
    animationIterationCount,
    animationDirection: 'alternate',
    animationTimingFunction: 'ease-in-out',
    animationFillMode: 'both',
  }) satisfies CSSAnimationProperties<ViewStyle>

const pulse = blink(400, 'infinite')
// An odd number of blinks, so that the lamp ends up lit.
const flicker = blink(REVEAL_START / 31, 31)

/**
 * The housing doesn't clip its children, which is why `ground` gets the same corner radius again
 * where it is used.
 */
const styles = StyleSheet.create({
  stage: { ...StyleSheet.absoluteFill, alignItems: 'center' },
  housing: { boxShadow: '0px 45px 55px rgba(0,0,0,0.95)' },
  ground: {
    borderWidth: 1.5,
    borderTopColor: 'rgba(255,255,255,0.28)',
    borderLeftColor: 'rgba(255,255,255,0.08)',
    borderRightColor: 'rgba(255,255,255,0.08)',
    borderBottomColor: 'rgba(0,0,0,0.8)',
  },
  trim: { position: 'absolute', height: 1, backgroundColor: 'rgba(203,161,53,0.35)' },
  lamps: { position: 'absolute', flexDirection: 'row' },
})
