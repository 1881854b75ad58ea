import { makeWriting } from '@/data/chat'
import { sendContactMessage, sendContactTyping } from '@/data/contactThreads'

const writing = makeWriting({ isOneByOne: true })

export const { useWriting } = writing

export function setDraft(threadId: number, draft: string) {
  writing.change(threadId, { draft })
  sendContactTyping(threadId, draft)
}

/** A text that can't be sent is back in the field: that says enough. */
export const sendDraft = (threadId: number) => writing.send(threadId, text => sendContactMessage(threadId, text))
