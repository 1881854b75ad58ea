import { useEffect, useState } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { announce } from '@/platform/announce'

import { type ChatListProps } from './ChatList'

type Reading<Message> = Pick<ChatListProps<Message>, 'messages' | 'keyOf' | 'isMine' | 'readOut'>

/** Limit for readers who return to a chat with many new messages. */
const MAX_AT_ONCE = 3

/**
 * Announces other people's messages while the chat is open. A live region doesn't work, because the list recycles its
 * rows.
 */
export function useAnnounceMessages<Message>({ messages, keyOf, isMine, readOut }: Reading<Message>) {
  const isOpen = useScreenFocus()
  const [known] = useState(() => new Set(messages.map(keyOf)))
  useEffect(() => {
    // Some chats keep polling while another page covers them.
    if (!isOpen) return
    const news = messages.filter(message => !known.has(keyOf(message)))
    for (const message of news) known.add(keyOf(message))
    for (const message of news.filter(message => !isMine(message)).slice(-MAX_AT_ONCE)) announce(readOut(message))
  }, [isOpen, messages, keyOf, isMine, readOut, known])
}
