import { memoizeWeak } from '@/core/memo'
import { asRecord, firstFilled, isRecord, type JsonRecord, readId, readText, readTime } from '@/core/read'

import { type Attachment } from '../../attachments'
import { resolveAttachmentFromMessage, stripChatAttachmentDecorations } from './dealAttachments'
import { type DealReview, parseSharedDealReviewMessage } from './dealReviews'
import { readOldProposal } from './oldProposals'
import { type DealEvent, parseDealEvent } from './parseDealEvent'

export type DealMessage = {
  /** React key of the row. A stored message keeps the key of its optimistic copy. */
  key: string
  /** Negative until the service has stored the message. */
  id: number
  senderId: number | null
  /** Empty if missing. */
  senderName: string
  /** The raw text, with markers. */
  content: string
  /** The text for the bubble; empty for a file alone. */
  text: string
  attachment: Attachment | null
  event: DealEvent | null
  review: DealReview | null
  /** In ms; 0 if missing. */
  createdAt: number
  /** Read by the other side. */
  isRead: boolean
}

/** A message that carries a step of the negotiation. */
export type DealEventEntry = DealMessage & { event: DealEvent }

const REVIEW_MARKER = /^\s*\[\[deal_review\]\]/i

export const readDealMessage = (json: unknown): DealMessage | null => (isRecord(json) ? readRecord(json) : null)

const readRecord = memoizeWeak((json: JsonRecord): DealMessage => {
  const content = String(firstFilled(json.content, json.text) ?? '')
  const senderId = readId(json.senderId)
  const createdAt = readTime(json.createdAt)
  const event = parseDealEvent(content, json)
  const review = event ? null : parseSharedDealReviewMessage(content)
  const isPlain = !event && !REVIEW_MARKER.test(content)
  const attachment = isPlain ? resolveAttachmentFromMessage(content, json) : null
  const text = isPlain ? stripChatAttachmentDecorations(content, attachment) : ''
  return {
    key: readText(json.id) || `${createdAt}-${senderId}`,
    id: readId(json.id) ?? 0,
    senderId,
    senderName: readSenderName(json),
    content,
    text,
    attachment,
    event: event ?? (text ? readOldProposal(text, json) : null),
    // The sender id in a review can be forged: its author is the sender of the message.
    review: review && { ...review, senderId: senderId ?? review.senderId },
    createdAt,
    isRead: json.isRead === true,
  }
})

function readSenderName({ senderName, sender, authorName, userName, user }: JsonRecord): string {
  const [from, by] = [asRecord(sender), asRecord(user)]
  return readText(firstFilled(senderName, from.fullName, from.name, authorName, userName, by.fullName, by.name))
}

/** Negotiation steps and reviews are shown elsewhere; only what people wrote has a bubble. */
export const isChatBubble = ({ event, content }: DealMessage): boolean =>
  (event === null || event.isOld) && !REVIEW_MARKER.test(content)

const hasEvent = (message: DealMessage): message is DealEventEntry => message.event !== null

/**
 * Whether only the message texts tell where a deal stands, because older services stored neither steps nor a status. In
 * all other deals a text that sounds like an agreement doesn't count.
 */
export const hasOnlyWords = (messages: readonly DealMessage[], deal: { status: string } | undefined): boolean =>
  deal?.status === '' && messages.every(({ event }) => event === null || event.isOld)

/** The steps of the negotiation, oldest first. If `hasOnlyWords`, they are guessed from the texts. */
export function dealEventEntries(messages: readonly DealMessage[], deal?: { status: string }): DealEventEntry[] {
  const countsWords = hasOnlyWords(messages, deal)
  return messages
    .filter(hasEvent)
    .filter(({ event }) => countsWords || !event.isOld)
    .sort((a, b) => a.createdAt - b.createdAt)
}
