import ArrowRight from 'lucide-react-native/icons/arrow-right'
import Plus from 'lucide-react-native/icons/plus'
import { type PropsWithChildren, useEffect, useState } from 'react'
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSpring,
  withTiming,
} from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { primary } from '@/core/theme'
import { Deferred, GlassSurface, Icon, spring, useTheme, withAlpha } from '@/ui'

import { CircularLabelRing } from './CircularLabelRing'
import { MenuKeys } from './MenuKeys'
import { RadialMenu } from './RadialMenu'
import { radialMenuItems } from './radialMenu'
import { useAddButton } from './useAddButton'
import { useLongPressMenu } from './useLongPressMenu'

/** The raised round button in the middle of the tab bar. */
export function FloatingNextButton({ onPress }: { onPress: () => void }) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const { isInWizard, isStepComplete, isHidden, press } = useAddButton(onPress)
  const { isOpen, isDrawn, hovered, gesture, show } = useLongPressMenu(BUTTON, press)
  const buttonStyle = useButtonScale({ isPulsing: isInWizard && isStepComplete, isMenuOpen: isOpen })

  if (isHidden) return <View pointerEvents="none" style={styles.place} />
  const isWaiting = isInWizard && !isStepComplete
  const strokeColor = isDark ? 'rgba(0,0,0,0.70)' : 'rgba(15,23,42,0.62)'
  return (
    <View pointerEvents="box-none" style={styles.place}>
      <View pointerEvents="box-none" style={styles.raised}>
        <GlassSurface blursLater pointerEvents="none" intensity={40} style={styles.ring} />
        <View pointerEvents="none" style={styles.shadow} />
        <View
          accessible
          {...pressedByKeys(press)}
          role="button"
          aria-label={t(isInWizard ? 'addOffer.button.next' : 'addOffer.button.add')}
          accessibilityActions={[
            { name: 'activate' },
            ...radialMenuItems.map(({ key, label }) => ({ name: key, label: t(label) })),
          ]}
          onAccessibilityAction={({ nativeEvent: { actionName } }) => {
            const item = radialMenuItems.find(({ key }) => key === actionName)
            if (item) item.run()
            else press()
          }}
          style={styles.touchArea}
        >
          <Animated.View
            style={[
              styles.button,
              { backgroundColor: isWaiting ? (isDark ? '#222' : '#e5e5e5') : primary },
              buttonStyle,
            ]}
          >
            <Icon icon={isInWizard ? ArrowRight : Plus} size={40} color="#ffffff" strokeWidth={2.4} />
          </Animated.View>
          <Deferred>
            <GestureDetector gesture={gesture}>
              <View style={styles.touched} />
            </GestureDetector>
          </Deferred>
        </View>
        <Label isShown={!isInWizard}>
          <CircularLabelRing
            text={t('addOffer.button.add')}
            arcPosition="top"
            buttonDiameter={RING}
            gap={17}
            fontSize={11.8}
            letterSpacing={2.2}
            arcFraction={0.62}
            strokeColor={strokeColor}
            strokeWidth={0.85}
            submergeMidpoint={0.56}
            verticalOffset={60}
          />
        </Label>
        <Label isShown={isInWizard}>
          <CircularLabelRing
            text={t('addOffer.button.next')}
            arcPosition="bottom"
            buttonDiameter={RING}
            gap={8}
            fontSize={11}
            letterSpacing={3.4}
            arcFraction={0.42}
            strokeColor={strokeColor}
            strokeWidth={0.55}
            submergeMidpoint={0.5}
            verticalOffset={-40}
          />
        </Label>
        {Platform.OS === 'web' && (
          <Deferred>
            <MenuKeys show={show} />
          </Deferred>
        )}
        {isDrawn && <RadialMenu isOpen={isOpen} hovered={hovered} />}
      </View>
    </View>
  )
}

// Spread as one object, because the types of React Native's views have no key events.
const pressedByKeys = (press: () => void) => ({
  tabIndex: 0 as const,
  onKeyDown: ({ nativeEvent: { key } }: { nativeEvent: { key: string } }) => {
    if (key === 'Enter' || key === ' ') press()
  },
})

function useButtonScale({ isPulsing, isMenuOpen }: { isPulsing: boolean; isMenuOpen: boolean }) {
  const pulse = useSharedValue(1)
  const pressed = useSharedValue(1)
  useEffect(() => {
    if (!isPulsing) return
    pulse.set(withRepeat(withTiming(1.1, { duration: 800 }), -1, true))
    return () => {
      cancelAnimation(pulse)
      pulse.set(1)
    }
  }, [isPulsing, pulse])
  useEffect(() => {
    pressed.set(isMenuOpen ? withSpring(1.08, spring(6, 120)) : withSpring(1, spring(7, 90)))
  }, [isMenuOpen, pressed])
  return useAnimatedStyle(() => ({ transform: [{ scale: pulse.get() * pressed.get() }] }))
}

/** Renders its children only when first shown, because the ring has forty SVG elements. */
function Label({ isShown, children }: PropsWithChildren<{ isShown: boolean }>) {
  const [isDrawn, setIsDrawn] = useState(isShown)
  if (isShown && !isDrawn) setIsDrawn(true)
  return (
    <Animated.View pointerEvents="none" style={[styles.label, { opacity: isShown ? 1 : 0 }]}>
      <Deferred>{isDrawn && children}</Deferred>
    </Animated.View>
  )
}

const BUTTON = 80
const SHADOW = 98
const RING = 108

const disc = (size: number) => ({ width: size, height: size, borderRadius: size / 2 })

const styles = StyleSheet.create({
  // The button and its menu overlap the other tabs.
  place: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'flex-end', zIndex: 110 },
  raised: { ...disc(RING), marginBottom: 8.5, alignItems: 'center', justifyContent: 'center' },
  ring: { ...disc(RING), position: 'absolute', borderColor: 'rgba(255,255,255,0.28)' },
  shadow: {
    ...disc(SHADOW),
    position: 'absolute',
    backgroundColor: 'rgba(0,0,0,0.08)',
    boxShadow: '0px 8px 18px rgba(0,0,0,0.28)',
  },
  // In browsers, touches mustn't scroll the page or select text.
  touchArea: { ...disc(BUTTON), userSelect: 'none', touchAction: 'none' } as ViewStyle,
  touched: { ...StyleSheet.absoluteFill, borderRadius: BUTTON / 2 },
  button: {
    ...disc(BUTTON),
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: `0px 6px 16px ${withAlpha(primary, 0.35)}`,
  },
  label: { ...StyleSheet.absoluteFill, transitionProperty: 'opacity', transitionDuration: 240 },
})
