import { type Auction } from '@/domain/events'

/** Returns the minimum bid and three higher ones. Without a minimum increment, the step is 1 %, and at least 1000. */
export function quickBids({ nextMinBid, minIncrement }: Pick<Auction, 'nextMinBid' | 'minIncrement'>): number[] {
  const step = minIncrement || Math.max(1000, Math.round(nextMinBid * 0.01))
  return [0, 1, 2, 5].map(steps => Math.ceil(nextMinBid + steps * step))
}
