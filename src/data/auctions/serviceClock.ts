/** Smaller differences come from the way that an answer takes. */
const TOLERANCE_MS = 1500

let lead = 0

/** Auctions run by the clock of the service, which its answers tell. That of the phone may be minutes off. */
export function setServiceClock(now: number) {
  const measured = now - Date.now()
  if (Math.abs(measured - lead) > TOLERANCE_MS) lead = Math.abs(measured) > TOLERANCE_MS ? measured : 0
}

/** What the clock of the service shows when the phone's shows `now`. */
export const serviceTime = (now = Date.now()) => now + lead

/** When a moment of the service comes by the phone's clock: for countdowns and timers. */
export const toPhoneTime = (moment: number) => moment - lead
