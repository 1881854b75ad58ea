/*
 * Gathers what the features offer into lists: routes, jobs that run by time, and hooks for
 * listings that open or leave the market. A feature takes part by having its function in the right
 * list, as an import alone adds nothing. The hooks let radars, favorites, deals, open houses and
 * auctions react to the same listing without importing each other here.
 */
import { emailRoutes } from './accounts/emailRoutes'
import { phoneRoutes } from './accounts/phoneRoutes'
import { profileRoutes } from './accounts/profileRoutes'
import { deleteOldAttempts } from './accounts/rateLimits'
import { signInRoutes } from './accounts/signInRoutes'
import { deleteUnusedTokens } from './accounts/tokens'
import { administrationRoutes } from './administration/routes'
import { cancelAuctions } from './auctions/cancel'
import { notifyOfAuctionEnd } from './auctions/notifyOfEnd'
import { auctionRoutes } from './auctions/routes'
import { blockRoutes } from './blocks/routes'
import { contactRoutes } from './contact/routes'
import { notifyOfLeaving, notifyOfReturn } from './deals/endings'
import { dealRoutes } from './deals/routes'
import { deviceRoutes } from './devices/routes'
import { discoveryRoutes } from './discovery/routes'
import { notifyFansOfLeaving, notifyOfExpiry, notifyOfOpening } from './favorites/notifications'
import { favoriteRoutes } from './favorites/routes'
import { feedRoutes } from './imports/feedRoutes'
import { portalRoutes } from './imports/portalRoutes'
import { deleteOldIdempotencyKeys, replyRoutes } from './lib/idempotency'
import { deleteOldOutboxItems } from './lib/outbox'
import { type Routes } from './lib/routes'
import { type ListingHook, type ScheduledJob } from './lib/service'
import { notifyOfNewListings } from './listings/lifecycle'
import { listingReadRoutes } from './listings/reading/routes'
import { listingWriteRoutes } from './listings/writing/routes'
import { cancelOpenHouses } from './openHouses/cancel'
import { openHouseRoutes } from './openHouses/routes'
import { deleteOldVisits, pageRoutes } from './pages/routes'
import { appLinkRoutes } from './passkeys/appLinks'
import { deleteExpiredCeremonies } from './passkeys/ceremonies'
import { passkeyRoutes } from './passkeys/routes'
import { notifyRadars } from './radar/notifyRadars'
import { radarRoutes } from './radar/routes'
import { rateRoutes } from './rate/routes'
import { reportRoutes } from './reports/routes'
import { reviewRoutes } from './reviews/routes'
import { uploadRoutes } from './uploads/routes'

/**
 * `administrationRoutes` is itself a list and has to be spread, while the other entries are single
 * functions that receive `route` and the service.
 */
export const routes: Routes[] = [
  signInRoutes,
  phoneRoutes,
  emailRoutes,
  profileRoutes,
  passkeyRoutes,
  appLinkRoutes,
  deviceRoutes,
  blockRoutes,
  reportRoutes,
  reviewRoutes,
  rateRoutes,
  listingReadRoutes,
  listingWriteRoutes,
  favoriteRoutes,
  uploadRoutes,
  replyRoutes,
  radarRoutes,
  discoveryRoutes,
  contactRoutes,
  dealRoutes,
  openHouseRoutes,
  auctionRoutes,
  portalRoutes,
  feedRoutes,
  ...administrationRoutes,
  pageRoutes,
]

/**
 * Pushes about new listings depend on time, not just on the request that publishes them: the radar
 * test gets its push only once the photos are there and one to two minutes have passed.
 */
export const scheduledJobs: ScheduledJob[] = [notifyOfExpiry, notifyOfNewListings, notifyOfAuctionEnd]

/** Delete old records, once a minute. */
export const cleanupJobs: ScheduledJob[] = [
  deleteUnusedTokens,
  deleteOldAttempts,
  deleteExpiredCeremonies,
  deleteOldVisits,
  deleteOldOutboxItems,
  deleteOldIdempotencyKeys,
]

/** Hooks for a listing that was published, and for one that has left the market. */
export const listingOpened: ListingHook[] = [notifyRadars, notifyOfOpening, notifyOfReturn]
/**
 * A listing can return and leave again, so a hook in either list may meet the same listing more
 * than once. `notifyRadars` copes with that through `radarNotices`, which rules out users who were
 * told before.
 */
export const listingLeft: ListingHook[] = [notifyFansOfLeaving, notifyOfLeaving, cancelOpenHouses, cancelAuctions]
