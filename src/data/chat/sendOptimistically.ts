import { type QueryKey } from '@tanstack/react-query'

import { type Result } from '@/core/api'
import { optimisticUpdate, queryClient } from '@/core/query'

import { type Chat, type ChatMessage } from './shareChatRows'

type Sending<Message> = {
  /** The open chat. */
  key: QueryKey
  /** What its bubble shows meanwhile. */
  local: Message
  /**
   * Gives the stored message, or null where the service keeps it to itself. `findArrived` finds it in the open chat, also
   * after the telling has failed.
   */
  tell: (findArrived: () => Message | undefined) => Promise<Result<Message | null>>
}

/** Shows a message at once. It gives way to the stored one, or goes away again when it couldn't be sent. */
export function sendOptimistically<Message extends ChatMessage>(sending: Sending<Message>) {
  const { key, local, tell } = sending
  const known = () => queryClient.getQueryData<Chat<Message>>(key)?.messages ?? []
  const lastId = Math.max(0, ...known().map(({ id }) => id))
  const named = (message: Message): Message => ({ ...message, key: local.key })
  // A new answer doesn't know yet whose bubble it was.
  const bubbleOf = ({ id, key }: Message) => known().find(message => message.id === id)?.key ?? key

  const isStored = (message: Message) =>
    message.id > lastId &&
    message.senderId === local.senderId &&
    message.text === local.text &&
    // Files often come without a word, and so do the steps of a negotiation.
    message.attachment?.url === local.attachment?.url &&
    [String(message.id), local.key].includes(bubbleOf(message))

  return optimisticUpdate<Chat<Message>, Message | null>({
    key,
    send: () => tell(() => known().find(isStored)),
    apply: chat => {
      // A poll may bring the message before the answer to its sending does.
      const arrived = chat.messages.find(isStored)
      const messages = arrived ? put(without(chat.messages, local), named(arrived)) : put(chat.messages, local)
      return { ...chat, messages }
    },
    applyResponse: (chat, stored) =>
      stored ? { ...chat, messages: put(without(chat.messages, local), named(stored)) } : chat,
    rollback: chat => ({ ...chat, messages: without(chat.messages, local) }),
  })
}

const without = <Message extends ChatMessage>(messages: readonly Message[], { id }: Message) =>
  messages.filter(message => message.id !== id)

/** In the place of the same message, else at the end. */
const put = <Message extends ChatMessage>(messages: readonly Message[], message: Message) =>
  messages.some(({ id }) => id === message.id)
    ? messages.map(other => (other.id === message.id ? message : other))
    : [...messages, message]
