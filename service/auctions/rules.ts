import { DELETED_ACCOUNT } from '../accounts/deletedAccount'
import { MINUTE } from '../lib/time'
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

/** The highest bid, if it is enough for the host and its bidder still there. */
export function winningBid({ reservePrice }: Auction, bids: readonly Bid[]): Bid | undefined {
  const leading = bids.at(-1)
  return leading && leading.amount >= reservePrice && leading.userId !== DELETED_ACCOUNT ? leading : undefined
}

/**
 * Twice what the property has been worth to anybody else; a slip of the finger would end the auction for all. Never
 * more than ten times what is asked for it, or two bidders could push the price beyond everybody in turn; but whoever
 * gives the least that is possible may always do so. The reserve doesn't count: the refusal would tell it.
 */
export function maxPlausibleBid(
  auction: Auction,
  listing: { price: number },
  bids: readonly Bid[],
  bidderId: number,
): number {
  const { startPrice, minIncrement } = auction
  const asked = Math.max(startPrice, listing.price)
  const others = bids.filter(({ userId }) => userId !== bidderId).map(({ amount }) => amount)
  const most = Math.min(2 * Math.max(asked, minIncrement ?? 0, ...others), 10 * asked)
  return Math.max(most, nextMinBid(auction, bids.at(-1)))
}

export const endAfterBid = ({ endsAt }: Auction, now: number) => Math.max(endsAt, now + TIME_TO_ANSWER)
