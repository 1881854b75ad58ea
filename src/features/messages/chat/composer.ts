import { navigate } from '@/core/navigation'
import { createPageCheck } from '@/core/pageCheck'
import { createComposer } from '@/data/chat'
import { initContactThread, sendContactMessage, sendContactTyping } from '@/data/contactThreads'

import { showOpenFailure } from './openContactChat'

const writing = createComposer({ isOneByOne: true })

export const { useComposer } = writing

export function setDraft(threadId: number, draft: string) {
  writing.change(threadId, { draft })
  sendContactTyping(threadId, draft)
}

const send = (threadId: number) => writing.send(threadId, text => sendContactMessage(threadId, text))

/** Shows no error, because a text that can't be sent returns to the field. */
export async function sendDraft(threadId: number, peerUserId: number | null) {
  const isStillHere = createPageCheck()
  const sent = await send(threadId)
  const isGone = sent?.ok === false && sent.kind === 'unknownPath'
  if (isGone && peerUserId && isStillHere()) await beginAnew(threadId, peerUserId, isStillHere)
}

/** If the user has deleted the chat on another device, the text starts a new one. */
async function beginAnew(threadId: number, peerUserId: number, isStillHere: () => boolean) {
  const opened = await initContactThread(peerUserId)
  if (!isStillHere()) return
  // The other account may have gone, and the chat with it.
  if (!opened.ok) return showOpenFailure(opened)
  const { id, peerUserName } = opened.value
  writing.change(id, { draft: writing.get(threadId).draft })
  writing.change(threadId, { draft: '' })
  navigate('ContactChat', { threadId: id, peerUserId, peerName: peerUserName })
  await send(id)
}
