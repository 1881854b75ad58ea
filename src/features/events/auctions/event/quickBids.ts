import { type Auction } from '@/domain/events'

/** The least that counts, and a little more; without a step of the host's it is one per cent, and 1000 at least. */
export function quickBids({ nextMinBid, minIncrement }: Pick<Auction, 'nextMinBid' | 'minIncrement'>): number[] {
  const step = minIncrement || Math.max(1000, Math.round(nextMinBid * 0.01))
  return [0, 1, 2, 5].map(steps => Math.ceil(nextMinBid + steps * step))
}
