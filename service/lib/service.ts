import type { ListingCache } from '../listings/reading/listingCache'
import type { Listing } from '../listings/store'
import type { Settings } from '../settings'
import type { Clock } from './clock'
import type { Db } from './database'
import type { Files } from './files/files'
import type { Outbox } from './outbox'
import type { RequestLog } from './requestLog'

/** What every route and rule may use. */
export interface Service {
  settings: Settings
  clock: Clock
  db: Db
  outbox: Outbox
  files: Files
  requestLog: RequestLog
  market: ListingCache
  /** Called when a listing was opened, or closed by its owner: radars and deals follow. */
  listingOpened: (listing: Listing, before?: Listing) => void
  listingClosed: (listing: Listing) => void
  /** Calls off the open houses and auctions of a home that others can't have any more. */
  endEvents: (listing: Listing) => void
}

/** `before`: how the listing was, for one that comes back to the market. */
export type ListingHook = (service: Service, listing: Listing, before?: Listing) => void

/** Work that falls due by the clock. Must do each thing once, however often it runs; `processSafely` sees to it. */
export type ScheduledJob = (service: Service, now: number) => void
