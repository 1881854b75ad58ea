import { createHash } from 'node:crypto'

/**
 * For polled chats: reads and sends the messages only if the caller's `known` state is stale. `mark` has to change
 * whenever a message does.
 */
export function newMessages<Message>(mark: string, known: string | undefined, read: () => readonly Message[]) {
  if (known === undefined) return { messages: read() }
  const state = createHash('sha256').update(mark).digest('base64url')
  return state === known ? { state } : { state, messages: read() }
}
