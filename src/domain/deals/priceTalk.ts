import { canFinalizeTransition } from './closedSale'
import { type Deal } from './deal'
import { type NegotiationSnapshot } from './dealChat'
import { type DealEventEntry } from './dealMessage'
import {
  detectBuyerFinalPriceAcceptance,
  type FinalAcceptance,
  findLatestActionableBidEvent,
  isMessageFromUser,
  isProposal,
} from './proposals'

export type PanelState = 'IDLE' | 'PENDING' | 'ACCEPTED'

/** A price that the viewer may take or counter. */
export type BidToAnswer = { bidId: number; amount: number; senderId: number | null }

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
  isFinalized: boolean
}

export function derivePriceTalk(
  bidEntries: readonly DealEventEntry[],
  { snapshot, deal, viewerId, isFinalized }: TalkFacts,
): PriceTalk {
  const latest = bidEntries.at(-1)
  const mayClose = canFinalizeTransition({ dealStatus: deal?.status, acceptedBidId: deal?.acceptedBidId })
  const agreedPrice = findAgreedPrice(bidEntries, deal?.ownerId)
  const isAwaitingOwnerFinal = latest?.event.action === 'ACCEPTED' && !isFinalized && !mayClose
  const isAgreed = (agreedPrice > 0 || mayClose) && !isAwaitingOwnerFinal
  const pricePanelState = stateOf(latest, isAgreed)

  const isOpen = !isFinalized && pricePanelState !== 'ACCEPTED'
  const finalAcceptanceRequest = isFinalized ? null : detectBuyerFinalPriceAcceptance(bidEntries)
  const isAwaitingOwnerAsBuyer = isOpen && finalAcceptanceRequest?.buyerId === viewerId
  const isOwnerDecisionDue =
    isOpen && finalAcceptanceRequest !== null && !isAwaitingOwnerAsBuyer && deal?.isOwner === true
  const isOwnWord = latest !== undefined && isProposal(latest.event) && isMessageFromUser(latest, viewerId)
  const isWaitingOnOtherBid = !isFinalized && (snapshot?.waitingOnOtherBid || isOwnWord)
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

/** The service knows best, also after a refusal, when the refused price can be taken after all. */
function findBidToAnswer(
  bids: readonly DealEventEntry[],
  snapshot: NegotiationSnapshot | undefined,
  viewerId: number,
): BidToAnswer | null {
  const entry = findLatestActionableBidEvent(bids, viewerId)
  const { bidId = null, amount = 0 } = entry?.event ?? {}
  return snapshot?.respondToBid ?? (entry && bidId ? { bidId, amount, senderId: entry.senderId } : null)
}
