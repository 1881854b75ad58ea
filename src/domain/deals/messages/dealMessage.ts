import { memoizeWeak } from '@/core/memo'
import { asRecord, firstFilled, isRecord, type JsonRecord, readId, readText, readTime } from '@/core/read'

import { type Attachment } from '../../attachments'
import { resolveAttachmentFromMessage, stripChatAttachmentDecorations } from './dealAttachments'
import { type DealReview, parseSharedDealReviewMessage } from './dealReviews'
import { readOldProposal } from './oldProposals'
import { type DealEvent, parseDealEvent } from './parseDealEvent'

export type DealMessage = {
  /** Names its row. A stored message keeps that of the copy which was shown while it was being sent. */
  key: string
  /** Below 0 while the message is on its way to the service. */
  id: number
  senderId: number | null
  /** Empty where the message doesn't say. */
  senderName: string
  /** As it was written, with markers and all. */
  content: string
  /** What its bubble says; empty for a file alone. */
  text: string
  attachment: Attachment | null
  event: DealEvent | null
  review: DealReview | null
  /** In milliseconds; 0 where the message doesn't say. */
  createdAt: number
  /** By the other side. */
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
    // Anybody can write any number into a review: its author is whoever sent the message.
    review: review && { ...review, senderId: senderId ?? review.senderId },
    createdAt,
    isRead: json.isRead === true,
  }
})

function readSenderName({ senderName, sender, authorName, userName, user }: JsonRecord): string {
  const [from, by] = [asRecord(sender), asRecord(user)]
  return readText(firstFilled(senderName, from.fullName, from.name, authorName, userName, by.fullName, by.name))
}

/** Steps of the negotiation and reviews have places of their own; all that people wrote has a bubble. */
export const isChatBubble = ({ event, content }: DealMessage): boolean =>
  (event === null || event.isOld) && !REVIEW_MARKER.test(content)

const hasEvent = (message: DealMessage): message is DealEventEntry => message.event !== null

/**
 * Whether nothing but the words of its people can tell where a deal stands: older services kept neither steps nor a
 * status. Everywhere else a sentence that sounds like an agreement is only a sentence.
 */
export const hasOnlyWords = (messages: readonly DealMessage[], deal: { status: string } | undefined): boolean =>
  deal?.status === '' && messages.every(({ event }) => event === null || event.isOld)

/** The steps of the negotiation, the oldest first; of a deal that has only words, what they sound like. */
export function dealEventEntries(messages: readonly DealMessage[], deal?: { status: string }): DealEventEntry[] {
  const countsWords = hasOnlyWords(messages, deal)
  return messages
    .filter(hasEvent)
    .filter(({ event }) => countsWords || !event.isOld)
    .sort((a, b) => a.createdAt - b.createdAt)
}
