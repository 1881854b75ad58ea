import { t, type TextKey } from '@/core/i18n'
import { truncate } from '@/core/read'
import {
  type Deal,
  DEAL_EVENT_PREFIX,
  type DealEvent,
  isDealSaleFinalizedMessage,
  isFinalStatus,
  isSoldToAnother,
  readDealMessage,
  shortNameOf,
} from '@/domain/deals'
import { formatPolishNumber } from '@/domain/polishNumber'

// All functions here translate when they are called, so that a change of language reaches them.

const PREVIEW_LENGTH = 52

/** Compares in lower case: in upper case, a user's "ſ" would become an "S" and forge the marker. */
const isMarked = (text: string, marker: string) => text.toLowerCase().startsWith(marker.toLowerCase())

/** Whether an event is about `entity`, even if its JSON can't be parsed. */
const names = (content: string, entity: 'bid' | 'appointment') => content.toLowerCase().includes(`"${entity}"`)

type Row = Pick<Deal, 'lastMessage' | 'status'>

/**
 * The latest message of a deal in one line. Asks for a reaction only if it isn't the user's own and the deal is open.
 */
export function formatDealLastMessage({ lastMessage: content, status }: Row, isOwn = false): string {
  if (!content) return t('dealroom.lastMessage.empty')
  // Any user can write the words of a closed sale, and the sender is unknown here, so the deal's status must confirm
  // it.
  const isClosing = isFinalStatus(status) && isDealSaleFinalizedMessage(content)
  if (isClosing || isMarked(content, '[SYSTEM_FINALIZED]')) return t('dealroom.lastMessage.transactionFinalized')
  const { event, review, attachment, text } = readDealMessage({ content })!
  if (review) return t('dealroom.lastMessage.reviewSubmitted', { rating: review.rating })
  if (isMarked(content, '[[DEAL_REVIEW]]')) return t('dealroom.lastMessage.reviewSubmittedGeneric')
  if (event && !event.isOld) return describeEvent(event, isOwn || isFinalStatus(status) || isSoldToAnother(status))
  if (isMarked(content, DEAL_EVENT_PREFIX)) {
    return t(`dealroom.lastMessage.${names(content, 'bid') ? 'priceChange' : 'negotiationUpdate'}`)
  }
  if (attachment && !text) return t('dealroom.lastMessage.attachment')
  if (text.startsWith('📅')) return text
  const preview = truncate(text.replace(/\s+/g, ' '), PREVIEW_LENGTH)
  return t('dealroom.lastMessage.preview', { preview: text.length > PREVIEW_LENGTH ? `${preview}…` : preview })
}

function describeEvent({ entity, action, amount }: DealEvent, isOwn: boolean): string {
  if (entity === 'BID') {
    const text = action === 'ACCEPTED' ? 'priceAccepted' : 'priceProposed'
    return t(`dealroom.lastMessage.${text}`, { amount: formatPolishNumber(amount) })
  }
  if (action === 'ACCEPTED') return t('dealroom.lastMessage.appointmentAccepted')
  return t(`dealroom.lastMessage.${action === 'COUNTERED' && !isOwn ? 'appointmentCountered' : 'appointmentProposed'}`)
}

/** State of a deal by its own fields, shown until its messages have loaded. */
export function getCurrentDealActivity(deal: Deal, peerName: string): string {
  if (deal.listingClosedAs && deal.status === 'INITIATED') return ''
  if (deal.isListedAgain) return t('dealroom.activityLine.listedAgain')
  const { id, name } = deal.counterparty
  const peer = id === null && !name ? '' : shortNameOf(peerName)
  const [withPeer, without] = activityTexts[activityOf(deal)]
  return t(peer ? withPeer : without, { peer })
}

function activityOf({ status, lastMessage, unread, counterparty }: Deal): keyof typeof activityTexts {
  if (isSoldToAnother(status)) return 'soldToAnother'
  if (status === 'ACCEPTED') return 'accepted'
  if (status === 'INITIATED') return counterparty.sideRole
  if (isMarked(lastMessage, '[[DEAL_ATTACHMENT]]')) return 'file'
  if (isMarked(lastMessage, DEAL_EVENT_PREFIX)) return names(lastMessage, 'appointment') ? 'date' : 'price'
  return unread > 0 ? 'unread' : 'talk'
}

/** Texts with the other side's name, and without. */
const activityTexts = {
  soldToAnother: ['dealroom.activityLine.soldToAnother', 'dealroom.activityLine.soldToAnother'],
  accepted: ['dealroom.activity.stageAccepted', 'dealroom.activity.stageAccepted'],
  seller: ['dealroom.activity.stageStartSeller', 'dealroom.activity.stageStartGeneric'],
  buyer: ['dealroom.activity.stageStartBuyer', 'dealroom.activity.stageStartGeneric'],
  counterparty: ['dealroom.activity.stageStartGeneric', 'dealroom.activity.stageStartGeneric'],
  file: ['dealroom.activity.newDocFromPeer', 'dealroom.activity.newDocInThread'],
  date: ['dealroom.activity.appointmentInProgressPeer', 'dealroom.activity.appointmentInProgress'],
  price: ['dealroom.activity.priceInProgressPeer', 'dealroom.activity.priceInProgress'],
  unread: ['dealroom.activity.newMessageFromPeer', 'dealroom.activity.unreadInThread'],
  talk: ['dealroom.activity.activeThreadWithPeer', 'dealroom.activity.activeThread'],
} satisfies Record<string, readonly [TextKey, TextKey]>
