import { MINUTE } from '../frame/time'
import { type Auction, type Bid } from './store'

/** How long others can still answer a late bid. */
const TIME_TO_ANSWER = 2 * MINUTE

type AuctionStatus = 'SCHEDULED' | 'LIVE' | 'ENDED' | 'CANCELLED'

export function statusOf({ isCancelled, startsAt, endsAt }: Auction, now: number): AuctionStatus {
  if (isCancelled) return 'CANCELLED'
  if (now >= endsAt) return 'ENDED'
  return now >= startsAt ? 'LIVE' : 'SCHEDULED'
}

export const nextMinBid = ({ startPrice, minIncrement }: Auction, leading: Bid | undefined) =>
  leading ? leading.amount + (minIncrement || 1) : startPrice

/** Whether the highest bid is enough for the host. */
export const isSoldFor = (leading: Bid | undefined, { reservePrice }: Auction): leading is Bid =>
  leading !== undefined && leading.amount >= reservePrice

/**
 * Twice what the property has been worth to anybody else; a slip of the finger would end the auction for all. Never
 * more than ten times what is asked for it, or two bidders could push the price beyond everybody in turn. The reserve
 * doesn't count: the refusal would tell it.
 */
export function mostSensibleBid(
  { startPrice, minIncrement }: Auction,
  listing: { price: number },
  bids: Bid[],
  bidderId: number,
): number {
  const asked = Math.max(startPrice, listing.price)
  const others = bids.filter(({ userId }) => userId !== bidderId).map(({ amount }) => amount)
  return Math.min(2 * Math.max(asked, minIncrement ?? 0, ...others), 10 * asked)
}

export const endAfterBid = ({ endsAt }: Auction, now: number) => Math.max(endsAt, now + TIME_TO_ANSWER)
