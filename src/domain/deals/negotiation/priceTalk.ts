import { type Deal } from '../deal/deal'
import { type BidToAnswer, type NegotiationSnapshot } from '../messages/dealChat'
import { type DealEventEntry } from '../messages/dealMessage'
import { canFinalizeTransition } from './closedSale'
import {
  detectBuyerFinalPriceAcceptance,
  type FinalAcceptance,
  findLatestActionableBidEvent,
  isMessageFromUser,
  isProposal,
} from './proposals'

export type PanelState = 'IDLE' | 'PENDING' | 'ACCEPTED'

export type PriceTalk = {
  /** The oldest first. */
  bidEntries: readonly DealEventEntry[]
  pricePanelState: PanelState
  /** In PLN; 0 for none. */
  agreedPrice: number
  bidToAnswer: BidToAnswer | null
  /** The viewer's own price waits for an answer. */
  isWaitingOnOtherBid: boolean
  /** A price is accepted, but the sale isn't closed. */
  isAwaitingOwnerFinal: boolean
  finalAcceptanceRequest: FinalAcceptance | null
  /** The viewer took the owner's price and waits for the last word. */
  isAwaitingOwnerAsBuyer: boolean
  /** The last word is the viewer's. */
  isOwnerDecisionDue: boolean
}

export type TalkFacts = {
  snapshot: NegotiationSnapshot | undefined
  deal: Deal | undefined
  viewerId: number
  /** Nobody is awaited any more. */
  isOver: boolean
}

export function derivePriceTalk(
  bidEntries: readonly DealEventEntry[],
  { snapshot, deal, viewerId, isOver }: TalkFacts,
): PriceTalk {
  const latest = bidEntries.at(-1)
  const mayClose = canFinalizeTransition({ dealStatus: deal?.status, acceptedBidId: deal?.acceptedBidId })
  const agreedPrice = findAgreedPrice(bidEntries, deal?.ownerId)
  const isAwaitingOwnerFinal = latest?.event.action === 'ACCEPTED' && !isOver && !mayClose
  const isAgreed = (agreedPrice > 0 || mayClose) && !isAwaitingOwnerFinal
  const pricePanelState = stateOf(latest, isAgreed)

  const isOpen = !isOver && pricePanelState !== 'ACCEPTED'
  const finalAcceptanceRequest = isOver ? null : detectBuyerFinalPriceAcceptance(bidEntries)
  const isAwaitingOwnerAsBuyer = isOpen && finalAcceptanceRequest?.buyerId === viewerId
  const isOwnerDecisionDue =
    isOpen && finalAcceptanceRequest !== null && !isAwaitingOwnerAsBuyer && deal?.isOwner === true
  const isOwnWord = latest !== undefined && isProposal(latest.event) && isMessageFromUser(latest, viewerId)
  const isWaitingOnOtherBid = !isOver && (snapshot?.waitingOnOtherBid || isOwnWord)
  const isAnswered = agreedPrice > 0 || isWaitingOnOtherBid || isAwaitingOwnerAsBuyer || isOwnerDecisionDue
  return {
    bidEntries,
    pricePanelState,
    agreedPrice,
    bidToAnswer: isOpen && !isAnswered ? findBidToAnswer(bidEntries, snapshot, viewerId) : null,
    isWaitingOnOtherBid,
    isAwaitingOwnerFinal,
    finalAcceptanceRequest,
    isAwaitingOwnerAsBuyer,
    isOwnerDecisionDue,
  }
}

function stateOf(latest: DealEventEntry | undefined, isAgreed: boolean): PanelState {
  if (!latest) return 'IDLE'
  if (isAgreed) return 'ACCEPTED'
  return isProposal(latest.event) || latest.event.action === 'ACCEPTED' ? 'PENDING' : 'IDLE'
}

/** The newest accepted price; the owner's acceptance goes before the buyer's. */
export function findAgreedPrice(bids: readonly DealEventEntry[], ownerId: number | null | undefined): number {
  const accepted = bids.filter(({ event }) => event.action === 'ACCEPTED' && event.amount > 0)
  const newest = accepted.findLast(({ senderId }) => senderId !== null && senderId === ownerId) ?? accepted.at(-1)
  return newest?.event.amount ?? 0
}

/** The service knows best, also after a refusal, when the refused price can be answered once more. */
function findBidToAnswer(
  bids: readonly DealEventEntry[],
  snapshot: NegotiationSnapshot | undefined,
  viewerId: number,
): BidToAnswer | null {
  const entry = findLatestActionableBidEvent(bids, viewerId)
  const { bidId = null, amount = 0 } = entry?.event ?? {}
  return (
    snapshot?.respondToBid ?? (entry && bidId ? { bidId, amount, senderId: entry.senderId, mayAccept: true } : null)
  )
}
