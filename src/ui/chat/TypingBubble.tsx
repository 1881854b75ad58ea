import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'

import { bubbleGround, useChatColors } from './chatColors'

/** The other side is writing. */
export function TypingBubble() {
  const { t } = useI18n()
  const colors = useChatColors()
  return (
    <View
      accessible
      role="status"
      aria-label={t('common.chat.typing')}
      style={[bubbleGround(colors, false), styles.bubble]}
    >
      {[0, 150, 300].map(animationDelay => (
        <Animated.View
          key={animationDelay}
          style={[styles.dot, { backgroundColor: colors.textMuted }, bounce, { animationDelay }]}
        />
      ))}
    </View>
  )
}

const up = { transform: [{ translateY: -4 }] }
const down = { transform: [{ translateY: 0 }] }

// Up and down in half of the time, at rest in the other half.
const bounce = {
  animationName: { '0%': down, '25%': up, '50%': down, '100%': down },
  animationDuration: 1200,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const

const styles = StyleSheet.create({
  bubble: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    gap: 5,
    marginLeft: 16,
    marginBottom: 16,
    paddingVertical: 16,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
})
