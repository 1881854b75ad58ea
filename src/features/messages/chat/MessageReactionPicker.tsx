import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { ZoomIn } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { MESSAGE_TAPBACKS, type Tapback } from '@/domain/messages'
import {
  type BubbleBox,
  GlassSurface,
  Layer,
  Text,
  Touchable,
  transition,
  useInitialA11yFocus,
  useLayerIsOpen,
  useTheme,
  withHaptic,
} from '@/ui'

import { placePicker } from './pickerPlace'

type MessageReactionPickerProps = {
  /** Position of the message; undefined while no reaction is being chosen. */
  box: BubbleBox | undefined
  /** The user's current reaction. Choosing it again removes it. */
  current: Tapback | undefined
  onSelect: (tapback: Tapback | null) => void
  onDismiss: () => void
}

/** The seven reactions, in a bar beside their message. */
export const MessageReactionPicker = ({ box, onDismiss, ...choice }: MessageReactionPickerProps) => (
  // Closing the keyboard would move the message away from its reactions.
  <Layer isOpen={box !== undefined} onBack={onDismiss} keepsKeyboard>
    {box && <Picker box={box} onDismiss={onDismiss} {...choice} />}
  </Layer>
)

type PickerProps = MessageReactionPickerProps & { box: BubbleBox }

function Picker({ box, current, onSelect, onDismiss }: PickerProps) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const isOpen = useLayerIsOpen()
  const readFirst = useInitialA11yFocus()
  const place = placePicker(box, useWindowDimensions())
  const choose = withHaptic('light', (tapback: Tapback) => onSelect(tapback === current ? null : tapback))
  return (
    <Animated.View
      role="dialog"
      aria-label={t('common.chat.react')}
      style={[StyleSheet.absoluteFill, fade, !isOpen && styles.gone]}
    >
      <Pressable role="button" aria-label={t('common.close')} onPress={onDismiss} style={styles.dim} />
      <View pointerEvents="none" style={[styles.frame, frameOf(box)]} />
      <Animated.View entering={ZoomIn.springify().damping(18).stiffness(360)} style={[styles.bar, place]}>
        <GlassSurface intensity={isDark ? 92 : 78} pointerEvents="none" style={styles.ground} />
        {MESSAGE_TAPBACKS.map((tapback, index) => (
          <Touchable
            key={tapback}
            ref={index === 0 ? readFirst : undefined}
            label={tapback}
            aria-pressed={tapback === current}
            onPress={() => choose(tapback)}
            pressedScale={1.18}
            style={[styles.tapback, tapback === current && styles.current]}
          >
            <Text style={styles.emoji}>{tapback}</Text>
          </Touchable>
        ))}
      </Animated.View>
    </Animated.View>
  )
}

const frameOf = ({ x, y, width, height }: BubbleBox) => ({
  left: x - 4,
  top: y - 4,
  width: width + 8,
  height: height + 8,
})

const fade = { opacity: 1, ...transition(['opacity'], 160) }

const styles = StyleSheet.create({
  gone: { opacity: 0 },
  dim: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.35)' },
  frame: {
    position: 'absolute',
    borderWidth: 2,
    borderRadius: 24,
    borderColor: '#34C759',
    backgroundColor: 'rgba(52,199,89,0.08)',
  },
  bar: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    height: 50,
  },
  ground: { ...StyleSheet.absoluteFill, borderRadius: 25 },
  tapback: { alignItems: 'center', justifyContent: 'center', width: 40, height: 40, borderRadius: 20, flexShrink: 1 },
  current: { backgroundColor: 'rgba(52,199,89,0.25)' },
  emoji: { fontSize: 26, lineHeight: 32 },
})
