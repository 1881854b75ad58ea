import type { ListingCache } from '../listings/reading/listingCache'
import type { ListingRow } from '../listings/store'
import type { Settings } from '../settings'
import type { Clock } from './clock'
import type { Db } from './database'
import type { Files } from './files/files'
import type { Outbox } from './outbox'
import type { RequestLog } from './requestLog'

export interface Service {
  settings: Settings
  clock: Clock
  db: Db
  outbox: Outbox
  files: Files
  requestLog: RequestLog
  listingCache: ListingCache
  /** Runs the hooks after a listing was published. They notify users. */
  listingOpened: (listing: ListingRow, before: ListingRow) => void
  /** Runs the hooks after a listing has left the market. They notify users, and cancel its open houses and auctions. */
  listingLeft: (listing: ListingRow, before: ListingRow) => void
}

/** `before`: the listing's previous state. */
export type ListingHook = (service: Service, listing: ListingRow, before: ListingRow) => void

/**
 * A job that runs before every request and every few seconds; those in `cleanupJobs` run once a minute. It must do each
 * task only once, for which `processSafely` helps.
 */
export type ScheduledJob = (service: Service, now: number) => void
