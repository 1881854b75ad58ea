import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'

import { LoopingView } from '../motion/LoopingView'
import { bubbleGround, useChatColors } from './chatColors'

/** Shows that the other person is typing. */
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
      {bounces.map((bounce, index) => (
        <LoopingView key={index} motion={bounce} style={[styles.dot, { backgroundColor: colors.textMuted }]} />
      ))}
    </View>
  )
}

const up = { transform: [{ translateY: -4 }] }
const down = { transform: [{ translateY: 0 }] }

// Each dot bounces half of the time, then rests.
const bounces = [0, 150, 300].map(
  animationDelay =>
    ({
      animationName: { '0%': down, '25%': up, '50%': down, '100%': down },
      animationDelay,
      animationDuration: 1200,
      animationDirection: 'alternate',
      animationIterationCount: 'infinite',
    }) as const,
)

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
