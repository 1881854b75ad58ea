import ArrowDown from 'lucide-react-native/icons/arrow-down'
import ArrowUp from 'lucide-react-native/icons/arrow-up'
import { memo, type ReactElement, type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'

import { IconButton } from '../IconButton'
import { Pill } from '../indicators/Pill'
import { dismissKeyboard } from '../inputs/FormScroll'
import { enterAnimation } from '../motion/enterAnimation'
import { List, type ListHandle } from '../page/List'
import { useColumnEdge } from '../page/useColumnEdge'
import { TypingBubble } from './TypingBubble'
import { useAnnounceMessages } from './useAnnounceMessages'
import { useHeaderAction } from './useHeaderAction'
import { useReadingOrder } from './useReadingOrder'
import { useStickToBottom } from './useStickToBottom'

export type ChatHandle = { scrollToEnd: () => void }

export type ChatListProps<Message> = {
  ref?: Ref<ChatHandle>
  /** Oldest first. Unchanged messages have to be the same objects after a poll, or their bubbles re-render. */
  messages: readonly Message[]
  /** Should return the same key for an optimistic message and the stored one that replaces it. */
  keyOf: (message: Message) => string
  /** Usually returns a `ChatBubble`. Has to be memoized: a new function re-renders all visible bubbles. */
  renderMessage: (message: Message) => ReactElement | null
  /** The list always scrolls to the reader's own new message. */
  isMine: (message: Message) => boolean
  /** Announced by screen readers when a message from somebody else arrives: sender and text. */
  readOut: (message: Message) => string
  isPeerTyping?: boolean
  /** Scrolls above the messages. */
  header?: ReactElement
  /**
   * Title of a button that scrolls up to something important in the header while that is out of view.
   * `ChatHeaderAction` marks the part that is meant.
   */
  headerCall?: string
}

function ChatRows<Message>(props: ChatListProps<Message>) {
  const { ref, messages, keyOf, renderMessage, isMine, isPeerTyping = false, header, headerCall } = props
  const { t } = useI18n()
  const list = useRef<ListHandle<Message>>(null)
  const [hasUnseen, setHasUnseen] = useState(false)
  const { isAtEnd, followProps } = useStickToBottom(list, () => setHasUnseen(false))
  const call = useHeaderAction(list, isAtEnd)

  const scrollToEnd = useCallback(() => void list.current?.scrollToEnd({ animated: true }), [])
  useImperativeHandle(ref, () => ({ scrollToEnd }), [scrollToEnd])

  const last = messages.at(-1)
  const lastKey = last && keyOf(last)
  const seenKey = useRef(lastKey)
  useEffect(() => {
    if (seenKey.current === lastKey) return
    seenKey.current = lastKey
    if (isAtEnd.current || !last) return
    if (isMine(last)) scrollToEnd()
    else setHasUnseen(true)
  }, [lastKey, last, isMine, isAtEnd, scrollToEnd])

  const { idOf, listProps } = useReadingOrder(messages, keyOf)
  useAnnounceMessages(props)

  // Only messages that arrive while the chat is open are animated.
  const [known] = useState(() => new Set(messages.map(keyOf)))
  const renderItem = useCallback(
    ({ item }: { item: Message }) => {
      const key = keyOf(item)
      const isNew = !known.has(key)
      known.add(key)
      // The list recycles its rows. Without the key, a message's state, such as a playing sound, would pass to another
      // one.
      return (
        <Animated.View key={key} id={idOf(item)} style={[styles.row, isNew && arrive]}>
          {renderMessage(item)}
        </Animated.View>
      )
    },
    [keyOf, known, renderMessage, idOf],
  )

  return (
    <View style={styles.fill}>
      <List
        scrollsToTop={false}
        ref={list}
        {...listProps}
        data={messages}
        keyExtractor={keyOf}
        renderItem={renderItem}
        initialScrollIndex={messages.length - 1}
        {...followProps}
        onScroll={event => {
          followProps.onScroll(event)
          call.noteOffset(event.nativeEvent.contentOffset.y)
        }}
        onContentSizeChange={(_width, height) => {
          followProps.onContentSizeChange(height, call.headerHeight())
          call.noteSize()
        }}
        ListHeaderComponent={header && call.wrap(header)}
        ListFooterComponent={isPeerTyping ? <TypingBubble /> : null}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={dismissKeyboard}
        contentContainerStyle={[styles.content, { paddingHorizontal: useColumnEdge() }]}
      />
      {call.isAway && headerCall !== undefined && (
        <View pointerEvents="box-none" style={styles.call}>
          <Pill title={headerCall} icon={ArrowUp} color="accent" isFilled size="large" onPress={call.goThere} />
        </View>
      )}
      {hasUnseen && (
        <IconButton
          icon={ArrowDown}
          label={t('common.chat.toNewest')}
          kind="glass"
          size={40}
          onPress={scrollToEnd}
          style={styles.toEnd}
        />
      )}
    </View>
  )
}

/** Memoized, because the chat re-renders at every typed letter. */
export const ChatList = memo(ChatRows) as typeof ChatRows

const arrive = enterAnimation(
  260,
  { opacity: 0, transform: [{ translateY: 14 }] },
  { opacity: 1, transform: [{ translateY: 0 }] },
)

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { paddingHorizontal: 16, paddingBottom: 16 },
  // `overflow`: a new bubble slides in from below the end, which would change the height of the content.
  content: { paddingTop: 16, overflow: 'hidden' },
  call: { position: 'absolute', top: 12, left: 16, right: 16, flexDirection: 'row', justifyContent: 'center' },
  toEnd: { position: 'absolute', right: 16, bottom: 12 },
})
