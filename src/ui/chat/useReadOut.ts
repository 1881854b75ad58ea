import { useEffect, useState } from 'react'

import { announce } from '@/platform/announce'

import { type ChatListProps } from './ChatList'

type Reading<Message> = Pick<ChatListProps<Message>, 'messages' | 'keyOf' | 'isMine' | 'readOut'>

/** Has a screen reader say what others write while the chat is open. The list can't: it uses its rows again. */
export function useReadOut<Message>({ messages, keyOf, isMine, readOut }: Reading<Message>) {
  const [known] = useState(() => new Set(messages.map(keyOf)))
  useEffect(() => {
    for (const message of messages) {
      const key = keyOf(message)
      if (!known.has(key) && !isMine(message)) announce(readOut(message))
      known.add(key)
    }
  }, [messages, keyOf, isMine, readOut, known])
}
