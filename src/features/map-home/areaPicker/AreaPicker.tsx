import { useEffect } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'

import { useScreenFocus } from '@/core/hooks'
import { pluralOffers, useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import {
  Button,
  GlassSurface,
  IsCompactText,
  SideBySide,
  Text,
  type Theme,
  transition,
  useBackHandler,
  useCompactFontScale,
  useInsets,
  useIsNarrow,
  useStyles,
} from '@/ui'

import { formatRadiusLabel } from '../map/mapArea'
import { type Camera } from '../state/camera'
import { useHomeStore } from '../state/homeStore'
import { lensDiameter } from './areaLens'
import { CalibrationLens } from './CalibrationLens'
import { useAreaPick } from './useAreaPick'
import { type PickPurpose } from './usePickPurpose'

/** Picks an area on the screen's own map, which moves under a fixed lens. */
export function AreaPicker({ purpose, camera }: { purpose: PickPurpose; camera: Camera }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const { width, height } = useWindowDimensions()
  const belowLens = (height - lensDiameter(width)) / 2 - insets.bottom
  const factsHeight = FACTS_HEIGHT * useCompactFontScale()
  const isTight = useIsNarrow() || belowLens < factsHeight
  const { isMoving, radiusKm, count, locality, isBusy, apply, goBack } = useAreaPick(purpose)
  useBackHandler(useScreenFocus() ? goBack : undefined)

  const store = useHomeStore()
  useEffect(() => {
    haptic('medium')
    camera.showArea(store.getState().position ?? store.lens.getState().center, purpose === 'RADAR' ? 550 : 450)
  }, [camera, store, purpose])

  const area = { area: (Math.PI * radiusKm ** 2).toFixed(1), radius: radiusKm.toFixed(1) }
  return (
    <Animated.View entering={FadeIn.duration(200)} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <View pointerEvents="none" style={styles.dim} />
      <Lens isMoving={isMoving} />
      <IsCompactText value>
        <GlassSurface style={[styles.card, { top: insets.top + 8 }]}>
          <Text variant="heading" align="center">
            {t('radar.home.areaPickerTitle')}
          </Text>
          <Text variant="caption" align="center">
            {t('radar.home.areaPickerSubtitle')}
          </Text>
        </GlassSurface>
        <GlassSurface
          style={[styles.card, { bottom: Math.max(insets.bottom, isTight ? 8 : 16) }, isTight && styles.tight]}
        >
          <Fact title={t('radar.home.radius')} value={formatRadiusLabel(radiusKm)} />
          <Fact title={t('radar.home.locality')} value={locality} />
          <Fact title={t('radar.home.area')} value={t('radar.home.areaKm2', area)} />
          <Fact title={t('radar.home.offersInArea')} value={`${count} ${pluralOffers(count)}`} />
          <SideBySide style={styles.buttons}>
            <Button title={t('radar.home.areaBack')} kind="quiet" onPress={goBack} />
            <Button title={t('radar.home.areaApply')} isBusy={isBusy} onPress={apply} />
          </SideBySide>
        </GlassSurface>
      </IsCompactText>
    </Animated.View>
  )
}

/** Height of the lower card with its distances, at the default font size. */
const FACTS_HEIGHT = 220

function Lens({ isMoving }: { isMoving: boolean }) {
  const styles = useStyles(createStyles)
  const diameter = lensDiameter(useWindowDimensions().width)
  const circle = { width: diameter, height: diameter, borderRadius: diameter / 2 }
  return (
    <View pointerEvents="none" style={styles.middle}>
      <Animated.View style={[give, isMoving ? styles.moving : styles.still]}>
        <CalibrationLens isMoving={isMoving} diameter={diameter} />
        <Animated.View style={[styles.ring, circle, give, { opacity: isMoving ? 0.12 : 0.26 }]} />
      </Animated.View>
    </View>
  )
}

const Fact = ({ title, value }: { title: string; value: string }) => {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.fact}>
      <Text variant="caption">{title}</Text>
      <Text variant="label" numberOfLines={2} align="right" style={styles.value}>
        {value}
      </Text>
    </View>
  )
}

const give = transition(['transform', 'opacity'], 180)

const createStyles = ({ isDark, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    dim: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.45)' },
    middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
    moving: { opacity: 0.78, transform: [{ scale: 1.06 }] },
    still: { opacity: 0.95, transform: [{ scale: 1 }] },
    ring: { position: 'absolute', borderWidth: 1.5, borderColor: 'rgba(16,185,129,0.4)' },
    card: {
      position: 'absolute',
      alignSelf: 'center',
      width: '92%',
      maxWidth: 420,
      gap: 6,
      padding: space.large,
      borderRadius: radius.huge,
      backgroundColor: isDark ? 'rgba(28,28,30,0.6)' : 'rgba(255,255,255,0.6)',
      boxShadow: shadow.floating,
    },
    // Keeps the card clear of the lens, even on the lowest screens.
    tight: { gap: 1, padding: space.medium },
    fact: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.medium },
    value: { flexShrink: 1 },
    buttons: { marginTop: space.small },
  })
