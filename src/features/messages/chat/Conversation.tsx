import { useCallback, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { setContactMessageReaction, useContactChat } from '@/data/contactThreads'
import { MAX_DIRECT_MESSAGE_LENGTH } from '@/domain/limits'
import { type ContactMessage, formatContactLastMessagePreview, type Tapback } from '@/domain/messages'
import { haptic } from '@/platform/haptics'
import { type BubbleBox, chatColors, ChatInput, ChatView, useTheme, WaitingPanel } from '@/ui'

import { sendDraft, setDraft, useComposer } from './composer'
import { Message } from './Message'
import { MessageReactionPicker } from './MessageReactionPicker'

type ConversationProps = {
  threadId: number
  /** Null if the page doesn't know the other user. */
  peerUserId: number | null
}

/** The messages of one thread, with the input field. */
export function Conversation({ threadId, peerUserId, peerName }: ConversationProps & { peerName: string }) {
  const { mode } = useTheme()
  const userId = useAuthStore(state => state.user?.id ?? 0)
  const query = useContactChat(threadId)
  const messages = useMemo(() => query.data?.messages.filter(hasContent), [query.data])
  const [picking, setPicking] = useState<{ id: number; box: BubbleBox }>()
  const pickedId = picking?.id

  const openPicker = useCallback((id: number, box: BubbleBox) => {
    haptic('medium')
    setPicking({ id, box })
  }, [])
  const isMine = useCallback(({ senderId }: ContactMessage) => senderId === userId, [userId])
  const renderMessage = useCallback(
    (message: ContactMessage) => (
      <Message
        message={message}
        isMine={isMine(message)}
        peerName={peerName}
        isRaised={message.id === pickedId}
        onLongPress={openPicker}
      />
    ),
    [isMine, peerName, pickedId, openPicker],
  )
  const readOut = useCallback(
    (message: ContactMessage) => `${peerName}: ${formatContactLastMessagePreview(message)}`,
    [peerName],
  )

  if (!messages) {
    return (
      <View style={styles.middle}>
        <WaitingPanel
          failure={query.error && failureText(query.error)}
          onRetry={query.refetch}
          color={chatColors[mode].primary}
        />
      </View>
    )
  }
  const picked = messages.find(({ id }) => id === pickedId)
  const react = (tapback: Tapback | null) => {
    setPicking(undefined)
    if (picked) void setContactMessageReaction(threadId, picked, tapback)
  }
  return (
    <>
      <ChatView
        messages={messages}
        keyOf={keyOf}
        renderMessage={renderMessage}
        isMine={isMine}
        readOut={readOut}
        isPeerTyping={query.data?.isPeerTyping}
      >
        <Composer threadId={threadId} peerUserId={peerUserId} />
      </ChatView>
      <MessageReactionPicker
        box={picking?.box}
        current={picked?.reactions[userId]}
        onSelect={react}
        onDismiss={() => setPicking(undefined)}
      />
    </>
  )
}

const hasContent = ({ text, attachment }: ContactMessage) => text !== '' || attachment !== null

const keyOf = ({ key }: ContactMessage) => key

/** A separate component, because typing mustn't re-render the messages. */
function Composer({ threadId, peerUserId }: ConversationProps) {
  const { t } = useI18n()
  const { draft, isSending } = useComposer(threadId)
  return (
    <ChatInput
      value={draft}
      onChange={text => setDraft(threadId, text)}
      onSend={() => void sendDraft(threadId, peerUserId)}
      isSending={isSending}
      placeholder={t('contact.chat.placeholder')}
      maxLength={MAX_DIRECT_MESSAGE_LENGTH}
    />
  )
}

const styles = StyleSheet.create({ middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 } })
