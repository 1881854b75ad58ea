import { useEffect, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { Icon, spring, Text, useTheme } from '@/ui'

import { keepInWindow, type RadialMenuItem, radialMenuItems } from './radialMenu'

const SIZE = 300

export const RADIAL_MENU_CLOSE_MS = 100

/** Quick actions around the add button. Takes no touches, because the finger that opened it stays on the button. */
export function RadialMenu({ isOpen, hovered }: { isOpen: boolean; hovered: RadialMenuItem | null }) {
  const opacity = useSharedValue(0)
  const progress = useSharedValue(0)
  useEffect(() => {
    opacity.set(withTiming(isOpen ? 1 : 0, { duration: isOpen ? 150 : 90 }))
    progress.set(isOpen ? withSpring(1, spring(6, 90)) : withTiming(0, { duration: RADIAL_MENU_CLOSE_MS }))
  }, [isOpen, opacity, progress])
  const layerStyle = useAnimatedStyle(() => ({ opacity: opacity.get() }))
  return (
    <Animated.View pointerEvents="none" style={[styles.layer, layerStyle]}>
      {radialMenuItems.map(item => (
        <Pill key={item.key} item={item} isHovered={item === hovered} progress={progress} />
      ))}
    </Animated.View>
  )
}

type PillProps = { item: RadialMenuItem; isHovered: boolean; progress: SharedValue<number> }

function Pill({ item, isHovered, progress }: PillProps) {
  const { t } = useI18n()
  const { mode } = useTheme()
  const size = useSharedValue(1)
  useEffect(() => {
    size.set(withSpring(isHovered ? 1.25 : 1, spring(5)))
  }, [isHovered, size])

  const [width, setWidth] = useState(0)
  const windowWidth = useWindowDimensions().width
  const angle = (item.angleDeg * Math.PI) / 180
  const x = Math.cos(angle) * item.distance
  const y = Math.sin(angle) * item.distance
  const place = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [
      { translateX: keepInWindow(x, width * size.get(), windowWidth) * progress.get() },
      { translateY: y * progress.get() },
      { scale: (0.3 + 0.7 * progress.get()) * size.get() },
    ],
  }))

  const look = isHovered
    ? { backgroundColor: item.glassBg[mode], borderColor: item.tint, boxShadow: '0px 4px 14px rgba(0,0,0,0.3)' }
    : neutral[mode]
  const color = isHovered ? item.tint : neutral[mode].color
  return (
    <Animated.View style={[styles.place, place]}>
      <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={[styles.pill, look]}>
        <Icon icon={item.icon} size={15} color={color} />
        <Text color={color} numberOfLines={1} style={styles.label}>
          {t(item.label)}
        </Text>
      </View>
    </Animated.View>
  )
}

const boxShadow = '0px 4px 8px rgba(0,0,0,0.12)'
const neutral = {
  dark: { backgroundColor: 'rgba(22,22,24,0.85)', borderColor: 'rgba(255,255,255,0.2)', boxShadow, color: '#FFFFFF' },
  light: { backgroundColor: 'rgba(255,255,255,0.92)', borderColor: 'rgba(0,0,0,0.1)', boxShadow, color: '#1C1C1E' },
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', width: SIZE, height: SIZE, zIndex: 999 },
  place: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: 84,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    borderWidth: 1.5,
  },
  label: { fontSize: 13, lineHeight: 16, fontWeight: '800' },
})
