/*
 * Turns the messages and status of a deal into one translated line for a list. Fixed outcomes of
 * the deal are checked first, and each ends the work. Otherwise the negotiation steps are split
 * into prices and visits, and the newest of each decides: a step that waits for the viewer wins,
 * then a summary of what is settled, then both lines side by side. A deal without such steps falls
 * back to its files and chat texts.
 */
import { t } from '@/core/i18n'
import { truncate } from '@/core/read'

import { formatPolishNumber } from '../../polishNumber'
import { type Deal } from '../deal/deal'
import { dealEventEntries, type DealEventEntry, type DealMessage, isChatBubble } from '../messages/dealMessage'
import { findAcceptedAppointment } from '../negotiation/appointmentTalk'
import { isSoldToAnother } from '../negotiation/closedSale'
import { isSaleClosed } from '../negotiation/negotiation'
import { findAgreedPrice } from '../negotiation/priceTalk'
import { isMessageFromUser, isProposal } from '../negotiation/proposals'
import { formatDealDate, shortNameOf } from './dealTexts'

type Reader = {
  deal: Pick<Deal, 'status' | 'isListedAgain' | 'listingClosedAs' | 'ownerId' | 'counterparty'>
  viewerId: number
  /** The other side's displayed name. */
  peerName: string
}

/**
 * Counted after the whitespace is collapsed. The ellipsis comes on top of it.
 */
const QUOTE_LENGTH = 72

/** One line on the state of a deal, in the current language; empty if its listing has closed before any proposal. */
export function buildDealListActivityLine(
  messages: readonly DealMessage[],
  { deal, viewerId, peerName: peer }: Reader,
): string {
  // The order matters: a deal that is listed again or sold to another returns here, even if its
  // own status or messages would also fit a later line.
  if (deal.isListedAgain) return t('dealroom.activityLine.listedAgain')
  if (isSoldToAnother(deal.status)) return t('dealroom.activityLine.soldToAnother')
  if (isSaleClosed(messages, deal)) return t('dealroom.activityLine.finalized')
  if (deal.status === 'ACCEPTED') return t('dealroom.activityLine.accepted')
  if (deal.status === 'REJECTED') return t('dealroom.activityLine.rejected')

  const entries = dealEventEntries(messages, deal)
  if (entries.length === 0) return describeTalk(messages, { deal, viewerId, peerName: peer })
  const bids = entries.filter(({ event }) => event.entity === 'BID')
  const visits = entries.filter(({ event }) => event.entity === 'APPOINTMENT')
  // The lists begin with the oldest, so the last entry is the current state of each topic.
  const [bid, visit] = [bids.at(-1), visits.at(-1)]
  // A step without a sender awaits nobody, because it can't be told whose answer is due.
  const isAwaited = (entry: DealEventEntry | undefined) =>
    entry !== undefined && isProposal(entry.event) && entry.senderId !== null && entry.senderId !== viewerId

  const priceLine = bid && describeStep(bid, viewerId, peer)
  const visitLine = visit && describeStep(visit, viewerId, peer)
  // If both wait for an answer, the newer one counts.
  if (visitLine && isAwaited(visit) && !(isAwaited(bid) && bid!.createdAt > visit!.createdAt)) return visitLine
  // Reached when no visit waits, or when the waiting price is newer than the waiting visit.
  if (priceLine && isAwaited(bid)) return priceLine
  // With one topic only, its line stands alone. The assertion holds as long as each entry is a BID
  // or an APPOINTMENT, since the list isn't empty here.
  if (!priceLine || !visitLine) return priceLine ?? visitLine!
  // Only the newest step of each topic counts, so an accepted price that was refused later doesn't
  // settle the deal by itself.
  const isSettled = [bid, visit].some(entry => entry?.event.action === 'ACCEPTED')
  return isSettled ? describeSettled(bids, visits, deal.ownerId) : `${priceLine} | ${visitLine}`
}

/**
 * An entity other than BID is worded as a visit, and an action that is neither an acceptance nor a
 * proposal as a rejection.
 */
function describeStep({ event, senderId }: DealEventEntry, viewerId: number, peer: string): string {
  const { entity, action, amount, proposedDate } = event
  const group = entity === 'BID' ? 'price' : 'visit'
  const facts = { peer, amount: formatPolishNumber(amount), date: formatDealDate(proposedDate, 'dayAndTime') }
  if (action === 'ACCEPTED') return t(`dealroom.activityLine.${group}.agreed`, facts)
  if (!isProposal(event)) return t(`dealroom.activityLine.${group}.rejected`)
  return t(`dealroom.activityLine.${group}.${isMessageFromUser({ senderId }, viewerId) ? 'own' : 'others'}`, facts)
}

function describeSettled(
  bids: readonly DealEventEntry[],
  visits: readonly DealEventEntry[],
  ownerId: number | null,
): string {
  const price = findAgreedPrice(bids, ownerId)
  const date = formatDealDate(findAcceptedAppointment(visits)?.event.proposedDate, 'dayAndTime')
  // A price of 0 or a missing date leaves a falsy item, which is filtered out before joining, so a
  // lone price gets no bullet.
  const settled = [
    price > 0 && t('dealroom.activityLine.settledPrice', { amount: formatPolishNumber(price) }),
    date && t('dealroom.activityLine.settledVisit', { date }),
  ]
  return t('dealroom.activityLine.settled', { what: settled.filter(Boolean).join(' • ') })
}

/** For deals without any proposal. */
function describeTalk(messages: readonly DealMessage[], { deal, viewerId, peerName: peer }: Reader): string {
  // A closed listing gets an empty line instead of an invitation to start talking.
  if (deal.status === 'INITIATED' || messages.length === 0) {
    return deal.listingClosedAs ? '' : t(`dealroom.activityLine.start.${deal.counterparty.sideRole}`, { peer })
  }
  // A file sent without text goes before any quoted text, whichever is newer.
  const file = messages.findLast(({ attachment, text }) => attachment && !text)
  if (file) {
    const isOwn = isMessageFromUser(file, viewerId)
    return isOwn ? t('dealroom.activityLine.fileSent') : t('dealroom.activityLine.fileReceived', { peer })
  }
  const said = messages.findLast(message => message.text && isChatBubble(message))
  if (!said) return t('dealroom.activityLine.rest')
  // Line breaks become single spaces, so the quote fits on one line.
  const text = said.text.replace(/\s+/g, ' ').trim()
  const who = isMessageFromUser(said, viewerId) ? t('dealroom.chat.actorYou') : shortNameOf(peer)
  return t('dealroom.activityLine.quote', {
    who,
    text: text.length > QUOTE_LENGTH ? `${truncate(text, QUOTE_LENGTH)}…` : text,
  })
}
