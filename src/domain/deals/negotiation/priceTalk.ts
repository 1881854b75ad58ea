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
  /** Oldest first. */
  bidEntries: readonly DealEventEntry[]
  pricePanelState: PanelState
  /** In PLN; 0 if there is none. */
  agreedPrice: number
  bidToAnswer: BidToAnswer | null
  /** The viewer's own price waits for an answer. */
  isWaitingOnOtherBid: boolean
  /** A price is accepted, but the sale isn't closed. */
  isAwaitingOwnerFinal: boolean
  finalAcceptanceRequest: FinalAcceptance | null
  /** The viewer accepted the owner's price, and waits for the owner to close the sale. */
  isAwaitingOwnerAsBuyer: boolean
  /** The viewer is the owner, and has to decide whether to close the sale. */
  isOwnerDecisionDue: boolean
}

export type TalkFacts = {
  snapshot: NegotiationSnapshot | undefined
  deal: Deal | undefined
  viewerId: number
  /** The deal has ended, so it is nobody's turn. */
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

/** The newest accepted price; one that the owner accepted goes first. */
export function findAgreedPrice(bids: readonly DealEventEntry[], ownerId: number | null | undefined): number {
  const accepted = bids.filter(({ event }) => event.action === 'ACCEPTED' && event.amount > 0)
  const newest = accepted.findLast(({ senderId }) => senderId !== null && senderId === ownerId) ?? accepted.at(-1)
  return newest?.event.amount ?? 0
}

/** The service's view wins, also after a refusal, when the refused price may be answered again. */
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
