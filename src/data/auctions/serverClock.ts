import { asRecord, readTime } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

let lead = 0

/**
 * Auctions run by the server clock, and the phone's may be minutes off. The response was written between the request
 * and now, so the known offset only moves as far as that range demands: slow responses say little.
 */
export function recordServerTime(auction: unknown, calledAt: number) {
  const { effectiveEndsAt, timeRemainingMs } = asRecord(auction)
  const [endsAt, msLeft] = [readTime(effectiveEndsAt), readNumberOrZero(timeRemainingMs)]
  if (endsAt === 0 || msLeft <= 0) return
  const writtenAt = endsAt - msLeft
  lead = Math.min(Math.max(lead, writtenAt - Date.now()), writtenAt - calledAt)
}

/** Server time when the phone's clock shows `now`. */
export const serverTime = (now = Date.now()) => now + lead

/** Converts server time to the phone's clock, for countdowns and timers. */
export const toPhoneTime = (moment: number) => moment - lead
