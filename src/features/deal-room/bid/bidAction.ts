import { t } from '@/core/i18n'
import { type DealAction } from '@/domain/deals'

export type Financing = 'CASH' | 'CREDIT'

type BidDraft = {
  /** Null for a first proposal. */
  replyTo: { bidId: number; /** In PLN; 0 if unknown. */ offered: number; isAccepted: boolean } | null
  isListingOwner: boolean
  amount: number
  financing: Financing
  /** As typed. */
  comment: string
}

/** Only owners close a sale: a buyer accepts a price by a counter-offer of the same amount. */
export function buildBidAction({ replyTo, isListingOwner, amount, financing, comment }: BidDraft): DealAction {
  if (!replyTo) return { type: 'BID_PROPOSE', amount, financing, message: comment }
  const { bidId, offered, isAccepted } = replyTo
  if (!isAccepted) return { type: 'BID_RESPOND', bidId, decision: 'COUNTER', counterAmount: amount, message: comment }
  if (isListingOwner || offered <= 0) return { type: 'BID_RESPOND', bidId, decision: 'ACCEPT', message: comment }
  const message = comment.trim() || t('dealroom.bid.buyerAcceptNote')
  return { type: 'BID_RESPOND', bidId, decision: 'COUNTER', counterAmount: offered, message }
}
