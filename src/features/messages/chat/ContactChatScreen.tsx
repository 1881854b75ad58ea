import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { navigate, type RootScreenProps } from '@/core/navigation'
import { readId } from '@/core/read'
import { onBackAction } from '@/platform/backAction'
import { haptic } from '@/platform/haptics'
import { chatColors, ChatHeader, useTheme } from '@/ui'

import { trackOpenChat, useFloatingChatsStore } from '../dock/floatingChats'
import { Conversation } from './Conversation'

/** A direct chat. `navigate` may give an open page another thread. */
export function ContactChatScreen({ route: { params } }: RootScreenProps<'ContactChat'>) {
  const { t } = useI18n()
  const { mode } = useTheme()
  const threadId = readId(params.threadId) ?? 0
  const peerUserId = readId(params.peerUserId)
  const name = params.peerName || t('contact.peerFallback', { id: peerUserId ?? '?' })

  useOnFocus(() => trackOpenChat(threadId), threadId)
  useOnFocus(() =>
    // Each page needs its own function, because the page below removes its handler later, and this one must stay.
    onBackAction(() => {
      leave()
      return true
    }),
  )
  useEffect(() => {
    if (threadId) useFloatingChatsStore.getState().upsertThread(threadId)
  }, [threadId])
  return (
    <View style={[styles.screen, { backgroundColor: chatColors[mode].background }]}>
      <ChatHeader overline={t('contact.chat.eyebrow')} title={name} onBack={leave} />
      <Conversation key={threadId} threadId={threadId} peerUserId={peerUserId} peerName={name} />
    </View>
  )
}

/** Always leads to the list of chats, wherever this one was opened from. */
function leave() {
  haptic('selection')
  navigate('MainTabs', { screen: 'Wiadomości', params: { messagesSegment: 'contact' } })
}

const styles = StyleSheet.create({ screen: { flex: 1 } })
