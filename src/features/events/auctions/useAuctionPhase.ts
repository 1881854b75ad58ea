import { useHasPassed } from '@/core/hooks'
import { serverTime, toPhoneTime } from '@/data/auctions'
import { type Auction, auctionHasStarted } from '@/domain/events'

/** Time for the service to report a bid in the last second, which extends the auction. */
const VERDICT_MS = 3000

export type AuctionPhase = 'toCome' | 'running' | 'over'

/** Follows the clock, so that start and end also show while the service is offline. */
export function useAuctionPhase(auction: Auction): AuctionPhase {
  const { status, startsAt, endsAt } = auction
  useHasPassed(toPhoneTime(startsAt))
  const hasEnded = useHasPassed(toPhoneTime(endsAt) + VERDICT_MS)
  if (hasEnded || status === 'ENDED' || status === 'CANCELLED') return 'over'
  return auctionHasStarted(auction, serverTime()) ? 'running' : 'toCome'
}
