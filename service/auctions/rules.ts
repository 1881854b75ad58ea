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

/** Twice what the property has been worth to anybody else; a slip of the finger would end the auction for all. */
export function mostSensibleBid(
  { startPrice, reservePrice, minIncrement }: Auction,
  listing: { price: number },
  bids: Bid[],
  bidderId: number,
): number {
  const others = bids.filter(({ userId }) => userId !== bidderId).map(({ amount }) => amount)
  return 2 * Math.max(startPrice, reservePrice, listing.price, minIncrement ?? 0, ...others)
}

export const endAfterBid = ({ endsAt }: Auction, now: number) => Math.max(endsAt, now + TIME_TO_ANSWER)
