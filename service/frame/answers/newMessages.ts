import { createHash } from 'node:crypto'

/** For chats, which are asked for every few seconds: whoever names the state that he has gets them only in a new one. */
export function newMessages<Message>(messages: readonly Message[], known: string | undefined) {
  if (known === undefined) return { messages }
  const state = createHash('sha256').update(JSON.stringify(messages)).digest('base64url')
  return state === known ? { state } : { state, messages }
}
