import { DELETED_ACCOUNT } from '../accounts/deletedAccount'
import { MINUTE } from '../lib/time'
import { type AuctionRow, type Bid } from './store'

/** A bid just before the end extends the auction, so that others can still answer. */
const TIME_TO_ANSWER = 2 * MINUTE

type AuctionStatus = 'SCHEDULED' | 'LIVE' | 'ENDED' | 'CANCELLED'

export function statusOf({ isCancelled, startsAt, endsAt }: AuctionRow, now: number): AuctionStatus {
  if (isCancelled) return 'CANCELLED'
  if (now >= endsAt) return 'ENDED'
  return now >= startsAt ? 'LIVE' : 'SCHEDULED'
}

export const nextMinBid = ({ startPrice, minIncrement }: AuctionRow, leading: Bid | undefined) =>
  leading ? leading.amount + (minIncrement || 1) : startPrice

/** Undefined if the highest bid is below the reserve price, or its bidder has deleted their account. */
export function winningBid({ reservePrice }: AuctionRow, bids: readonly Bid[]): Bid | undefined {
  const leading = bids.at(-1)
  return leading && leading.amount >= reservePrice && leading.userId !== DELETED_ACCOUNT ? leading : undefined
}

/**
 * Limits typing errors, which would end the auction for everybody else: at most twice the highest price asked or bid by
 * others. At most ten times the asking price, so that two bidders can't raise the limit in turns. The minimum bid is
 * always allowed. The reserve price doesn't count, because the error message would reveal it.
 */
export function maxPlausibleBid(
  auction: AuctionRow,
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

export const endAfterBid = ({ endsAt }: AuctionRow, now: number) => Math.max(endsAt, now + TIME_TO_ANSWER)
