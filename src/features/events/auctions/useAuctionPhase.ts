import { useHasPassed } from '@/core/hooks'
import { serverTime, toPhoneTime } from '@/data/auctions'
import { type Auction, auctionHasStarted } from '@/domain/events'

/** As long the service has to tell of a bid in the last second, which moves the end. */
const VERDICT_MS = 3000

export type AuctionPhase = 'toCome' | 'running' | 'over'

/** The clock brings the start and the end, also when the service can't be asked. */
export function useAuctionPhase(auction: Auction): AuctionPhase {
  const { status, startsAt, endsAt } = auction
  useHasPassed(toPhoneTime(startsAt))
  const hasEnded = useHasPassed(toPhoneTime(endsAt) + VERDICT_MS)
  if (hasEnded || status === 'ENDED' || status === 'CANCELLED') return 'over'
  return auctionHasStarted(auction, serverTime()) ? 'running' : 'toCome'
}
