import { type ReactNode, useImperativeHandle, useRef } from 'react'
import { Platform } from 'react-native'
import Animated from 'react-native-reanimated'

import { useKeyboard } from '@/platform/keyboard'

import { riseWithKeyboard } from '../motion/transition'
import { useChatColors } from './chatColors'
import { ChatFocusContext } from './ChatInput'
import { type ChatHandle, ChatList, type ChatListProps } from './ChatList'

export type ChatViewProps<Message> = ChatListProps<Message> & {
  /** Under the messages: a `ChatInput`. */
  children: ReactNode
}

/**
 * A conversation. It opens at its newest message and stays there for as long as the reader does. Hand in the same
 * `renderMessage`, `keyOf`, `isMine` and `header` from draw to draw, and only what changed is drawn again.
 */
export function ChatView<Message>({ ref, children, ...list }: ChatViewProps<Message>) {
  const { background } = useChatColors()
  const keyboard = useKeyboard()
  const rows = useRef<ChatHandle>(null)
  const scrollToEnd = () => rows.current?.scrollToEnd()
  useImperativeHandle(ref, () => ({ scrollToEnd }))
  return (
    <Animated.View style={[rise, { flex: 1, paddingBottom: keyboard.height, backgroundColor: background }]}>
      <ChatList ref={rows} {...list} />
      {/* Whoever answers wants to see the newest message, once the keyboard has made room for itself. */}
      <ChatFocusContext value={() => setTimeout(scrollToEnd, 300)}>{children}</ChatFocusContext>
    </Animated.View>
  )
}

// Only an iPhone tells of its keyboard before that moves.
const rise = Platform.OS === 'ios' && riseWithKeyboard
