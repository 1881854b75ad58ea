import ArrowDown from 'lucide-react-native/icons/arrow-down'
import ArrowUp from 'lucide-react-native/icons/arrow-up'
import { memo, type ReactElement, type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'

import { IconButton } from '../IconButton'
import { dismissKeyboard } from '../inputs/FormScroll'
import { Pill } from '../indicators/Pill'
import { enterAnimation } from '../motion/enterAnimation'
import { List, type ListHandle } from '../page/List'
import { useColumnEdge } from '../page/useColumnEdge'
import { TypingBubble } from './TypingBubble'
import { useStickToBottom } from './useStickToBottom'
import { useHeaderAction } from './useHeaderAction'
import { useReadingOrder } from './useReadingOrder'
import { useAnnounceMessages } from './useAnnounceMessages'

export type ChatHandle = { scrollToEnd: () => void }

export type ChatListProps<Message> = {
  ref?: Ref<ChatHandle>
  /** The oldest first. A poll that brings nothing new hands in the same records. */
  messages: readonly Message[]
  /** Of a local copy and of the stored message that takes its place the same one, if that can be known. */
  keyOf: (message: Message) => string
  /** Draws one, mostly as a `ChatBubble`. Every new function draws all bubbles in view again. */
  renderMessage: (message: Message) => ReactElement | null
  /** The reader's own message brings the end back into view wherever they were. */
  isMine: (message: Message) => boolean
  /** What a screen reader says when it arrives from somebody else: who it is, and what they write. */
  readOut: (message: Message) => string
  isPeerTyping?: boolean
  /** Scrolls above the messages. */
  header?: ReactElement
  /**
   * What waits for the reader in the header. While that is out of view, a button with these words leads there. It may be
   * marked by `ChatHeaderAction`.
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

  // Only what arrives while the chat is open comes in with a movement.
  const [known] = useState(() => new Set(messages.map(keyOf)))
  const renderItem = useCallback(
    ({ item }: { item: Message }) => {
      const key = keyOf(item)
      const isNew = !known.has(key)
      known.add(key)
      // Rows are reused; with its key a message keeps what it holds, like a sound that plays, to itself.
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

/** Typing draws the input bar again, never the messages. */
export const ChatList = memo(ChatRows) as typeof ChatRows

const arrive = enterAnimation(
  260,
  { opacity: 0, transform: [{ translateY: 14 }] },
  { opacity: 1, transform: [{ translateY: 0 }] },
)

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { paddingHorizontal: 16, paddingBottom: 16 },
  // A bubble that rises from below the end would make the list longer, and shorter again while others come in.
  content: { paddingTop: 16, overflow: 'hidden' },
  call: { position: 'absolute', top: 12, left: 16, right: 16, flexDirection: 'row', justifyContent: 'center' },
  toEnd: { position: 'absolute', right: 16, bottom: 12 },
})
