import { type Result } from '@/core/api'
import { optimisticUpdate, queryClient, type UserKey } from '@/core/query'

import { type Chat, type ChatMessage } from './shareChatRows'

type Sending<Message> = {
  /** Query key of the open chat. */
  key: UserKey
  /** The message to show until the service has stored it. */
  local: Message
  /**
   * Returns the stored message, or null if the response doesn't contain it. `findArrived` looks for it in the open
   * chat, also after the request has failed.
   */
  tell: (findArrived: () => Message | undefined) => Promise<Result<Message | null>>
}

/** Optimistic: the message is replaced by the stored one, or removed if sending fails. */
export function sendOptimistically<Message extends ChatMessage>(sending: Sending<Message>) {
  const { key, local, tell } = sending
  const known = () => queryClient.getQueryData<Chat<Message>>(key)?.messages ?? []
  const lastId = Math.max(0, ...known().map(({ id }) => id))
  const named = (message: Message): Message => ({ ...message, key: local.key })
  // Responses lack the local keys: look them up in the chat on the screen.
  const bubbleOf = ({ id, key }: Message) => known().find(message => message.id === id)?.key ?? key

  const isStored = (message: Message) =>
    message.id > lastId &&
    message.senderId === local.senderId &&
    message.text === local.text &&
    // Files and negotiation steps often have no text, so it alone doesn't identify a message.
    message.attachment?.url === local.attachment?.url &&
    [String(message.id), local.key].includes(bubbleOf(message))

  return optimisticUpdate<Chat<Message>, Message | null>({
    key,
    send: () => tell(() => known().find(isStored)),
    apply: chat => {
      // A poll may return the message before the `POST` does.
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

/** Replaces the message with the same id, else appends. */
const put = <Message extends ChatMessage>(messages: readonly Message[], message: Message) =>
  messages.some(({ id }) => id === message.id)
    ? messages.map(other => (other.id === message.id ? message : other))
    : [...messages, message]
