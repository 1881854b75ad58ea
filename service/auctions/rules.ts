import { MINUTE } from '../frame/time'
import { type Auction, type Bid } from './store'

/** How long others can still answer a late bid. */
const TIME_TO_ANSWER = 2 * MINUTE

export type AuctionStatus = 'SCHEDULED' | 'LIVE' | 'ENDED' | 'CANCELLED'

export function statusOf({ isCancelled, startsAt, endsAt }: Auction, now: number): AuctionStatus {
  if (isCancelled) return 'CANCELLED'
  if (now >= endsAt) return 'ENDED'
  return now >= startsAt ? 'LIVE' : 'SCHEDULED'
}

export const nextMinBid = ({ startPrice, minIncrement }: Auction, leading: Bid | undefined) =>
  leading ? leading.amount + (minIncrement || 1) : startPrice

export const endAfterBid = ({ endsAt }: Auction, now: number) => Math.max(endsAt, now + TIME_TO_ANSWER)
