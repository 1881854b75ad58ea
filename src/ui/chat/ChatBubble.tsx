import Check from 'lucide-react-native/icons/check'
import CheckCheck from 'lucide-react-native/icons/check-check'
import { type ReactNode, useCallback, useMemo, useRef } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'

import { useI18n } from '@/core/i18n'

import { Icon } from '../Icon'
import { Text } from '../Text'
import { bubbleGround, useChatColors } from './chatColors'
import { ReactButton } from './ReactButton'
import { suppressClickAfterPress } from './suppressClick'

/** Position of a bubble in the window. */
export type BubbleBox = { x: number; y: number; width: number; height: number }

export type ChatBubbleProps = {
  isMine: boolean
  /** Name of the other person, for screen readers. */
  sender: string
  text?: string
  /** Under the bubble, like "09:05". */
  time: string
  /** Only the reader's own messages say whether they were read. */
  isRead?: boolean
  /** Under the text: an `AttachmentCard`. */
  children?: ReactNode
  /** In a small pill over the lower edge, like "❤️ 😂". */
  reactions?: string
  /** Called on a long press, for example to react, with the position of the bubble. */
  onLongPress?: (box: BubbleBox) => void
  /** True while the menu opened by a long press is shown. */
  isRaised?: boolean
}

export function ChatBubble(props: ChatBubbleProps) {
  const { isMine, text, time, isRead, children, reactions, onLongPress, isRaised = false } = props
  const { t } = useI18n()
  const colors = useChatColors()
  const bubble = useRef<View>(null)
  const sender = isMine ? t('common.chat.you') : props.sender

  const hold = useCallback(
    () => bubble.current?.measureInWindow((x, y, width, height) => onLongPress?.({ x, y, width, height })),
    [onLongPress],
  )
  const longPress = useMemo(
    () =>
      Gesture.LongPress()
        .minDuration(320)
        .enabled(onLongPress !== undefined)
        .runOnJS(true)
        .onStart(() => {
          if (Platform.OS === 'web') suppressClickAfterPress()
          hold()
        }),
    [onLongPress, hold],
  )
  return (
    <View {...(isWeb && { role: 'group', 'aria-label': sender })} style={[styles.message, isMine && styles.mine]}>
      <GestureDetector gesture={longPress}>
        <View ref={bubble} collapsable={false} style={[bubbleGround(colors, isMine), isRaised && styles.raised]}>
          {Boolean(text) && (
            <Text
              aria-label={isWeb ? undefined : `${sender}: ${text}`}
              color={isMine ? '#000000' : colors.textPeer}
              style={isMine && styles.mineText}
            >
              {text}
            </Text>
          )}
          {children}
        </View>
      </GestureDetector>
      {Platform.OS === 'web' && onLongPress && <ReactButton isMine={isMine} onPress={hold} />}
      {Boolean(reactions) && (
        <View style={[styles.reactions, { backgroundColor: colors.surfaceElevated, boxShadow: colors.shadow }]}>
          <Text style={styles.emojis}>{reactions}</Text>
        </View>
      )}
      <View style={styles.footer}>
        <Text variant="badge" color={colors.textMuted} style={styles.time}>
          {time}
        </Text>
        {isMine && (
          <View accessible role="img" aria-label={t(isRead ? 'common.chat.read' : 'common.chat.sent')}>
            <Icon icon={isRead ? CheckCheck : Check} size={14} color={isRead ? colors.primary : colors.textMuted} />
          </View>
        )}
      </View>
    </View>
  )
}

/** Only browsers support named groups. On phones, the label of the text names the sender. */
const isWeb = Platform.OS === 'web'

const styles = StyleSheet.create({
  message: { alignSelf: 'flex-start', alignItems: 'flex-start', maxWidth: '82%' },
  mine: { alignSelf: 'flex-end', alignItems: 'flex-end' },
  mineText: { fontWeight: '500' },
  raised: { transform: [{ scale: 1.03 }] },
  reactions: { marginTop: -6, marginHorizontal: 8, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 12 },
  emojis: { fontSize: 14, lineHeight: 20 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 4,
    marginTop: 4,
    paddingHorizontal: 2,
  },
  time: { fontWeight: '500' },
})
