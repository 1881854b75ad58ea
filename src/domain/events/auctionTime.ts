import { getCountdownParts, pad2 } from '../timeLeft'
import { type Auction } from './auction'

// `now` is server time.

type Times = Pick<Auction, 'status' | 'startsAt' | 'endsAt'>

const isOpen = ({ status }: Times) => status === 'LIVE' || status === 'SCHEDULED'

/** Also by the clock, because the status may have been loaded before the start. */
export const auctionHasStarted = (auction: Times, now: number): boolean =>
  auction.status === 'LIVE' || (auction.status === 'SCHEDULED' && auction.startsAt > 0 && now >= auction.startsAt)

export const auctionIsOver = (auction: Times, now: number): boolean => !isOpen(auction) || now >= auction.endsAt

export const auctionCanBid = (auction: Times & Pick<Auction, 'isHost'>, now: number): boolean =>
  !auction.isHost && auctionHasStarted(auction, now) && !auctionIsOver(auction, now)

/** Time until the end of a running auction, else until its start. */
export const auctionCountdownMs = (auction: Times, now: number): number =>
  Math.max(0, (auctionHasStarted(auction, now) ? auction.endsAt : auction.startsAt) - now)

/** Like "1d 01:01:01". */
export function formatAuctionCountdown(ms: number): string {
  const { days, hours, minutes, seconds } = getCountdownParts(ms, 0) ?? { days: 0, hours: 0, minutes: 0, seconds: 0 }
  return (days > 0 ? `${days}d ` : '') + [hours, minutes, seconds].map(pad2).join(':')
}

/** Time until an open auction ends, like "25:01:01"; empty if it is over. */
export function formatHoursLeft(auction: Times, now: number): string {
  const left = auctionIsOver(auction, now) ? null : getCountdownParts(auction.endsAt, now)
  return left ? [24 * left.days + left.hours, left.minutes, left.seconds].map(pad2).join(':') : ''
}

/** The full hour after the next one, so that bidders hear of it in time. */
export function defaultAuctionStartIso(): string {
  const start = new Date()
  start.setHours(start.getHours() + 2, 0, 0, 0)
  return start.toISOString()
}

export function defaultAuctionEndIso(): string {
  const end = new Date()
  end.setDate(end.getDate() + 3)
  end.setHours(20, 0, 0, 0)
  return end.toISOString()
}
