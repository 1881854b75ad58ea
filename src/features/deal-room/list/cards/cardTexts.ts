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

// All of these speak the language of the moment in which they are asked.

const PREVIEW_LENGTH = 52

/** In capitals an "ſ", which anybody may write, would be an "S". */
const isMarked = (text: string, marker: string) => text.toLowerCase().startsWith(marker.toLowerCase())

/** Whether a step of the negotiation is about this, also one that can't be read. */
const names = (content: string, entity: 'bid' | 'appointment') => content.toLowerCase().includes(`"${entity}"`)

type Row = Pick<Deal, 'lastMessage' | 'status'>

/** The newest message of a deal in one line. Whoever wrote it has nothing to react to, nor has anybody after the end. */
export function formatDealLastMessage({ lastMessage: content, status }: Row, isOwn = false): string {
  if (!content) return t('dealroom.lastMessage.empty')
  // Anybody may write the words of a closed sale. Nobody knows here who did, so the deal itself has to say it too.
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

/** Where the deal stands, as far as its row tells: for as long as its messages are unknown. */
export function getCurrentDealActivity(deal: Deal, peerName: string): string {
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

/** With the name of the other side, and without it. */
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
