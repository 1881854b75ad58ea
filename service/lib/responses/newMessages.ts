import { createHash } from 'node:crypto'

/**
 * For chats, which are asked for every few seconds: whoever names the known state gets them only in a new one. `mark`
 * differs as soon as a message does; they are read when they are sent.
 */
export function newMessages<Message>(mark: string, known: string | undefined, read: () => readonly Message[]) {
  if (known === undefined) return { messages: read() }
  const state = createHash('sha256').update(mark).digest('base64url')
  return state === known ? { state } : { state, messages: read() }
}
