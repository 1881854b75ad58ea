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
 * A conversation that opens at its newest message. Memoize `renderMessage`, `keyOf`, `isMine` and `header`, or all
 * messages re-render.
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
      {/* Scrolls to the newest message once the keyboard has opened. */}
      <ChatFocusContext value={() => setTimeout(scrollToEnd, 300)}>{children}</ChatFocusContext>
    </Animated.View>
  )
}

// Only iOS reports the keyboard before it moves, in time to animate with it.
const rise = Platform.OS === 'ios' && riseWithKeyboard
