import { type Service } from '../frame/service'
import { DAY, HOUR, MINUTE } from '../frame/time'
import { findListing } from '../listings/store'
import { atHour } from './calendar'

const BUYER = 4

// What is made first has the ids from 1 on: a later start finds its samples by them.

/** One window that is open now, then visits of half an hour tomorrow. */
function slotTimes(now: number) {
  const opened = atHour(now, 0, 0) + Math.floor((now - atHour(now, 0, 0)) / HOUR - 1) * HOUR
  const tomorrow = atHour(now, 1, 16)
  const visits = [0, 1, 2, 3, 4, 5].map(index => tomorrow + index * 30 * MINUTE)
  return [
    { startsAt: opened, endsAt: opened + 5 * HOUR },
    ...visits.map(startsAt => ({ startsAt, endsAt: startsAt + 30 * MINUTE })),
  ]
}

/** Running, about to start, over. */
const auctionTimes = (now: number) => [
  { startsAt: now - 20 * HOUR, endsAt: now + 5 * HOUR, isEndTold: false },
  { startsAt: now + 3 * HOUR, endsAt: now + 3 * DAY, isEndTold: false },
  { startsAt: now - 5 * DAY, endsAt: now - 2 * DAY, isEndTold: true },
]
