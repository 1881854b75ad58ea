import { forgetOldTries } from './accounts/attempts'
import { emailRoutes } from './accounts/emailRoutes'
import { phoneRoutes } from './accounts/phoneRoutes'
import { profileRoutes } from './accounts/profileRoutes'
import { signInRoutes } from './accounts/signInRoutes'
import { forgetUnusedTokens } from './accounts/tokens'
import { administrationRoutes } from './administration/routes'
import { cancelAuctions } from './auctions/cancel'
import { auctionRoutes } from './auctions/routes'
import { tellOfAuctionEnd } from './auctions/tellOfEnd'
import { blockRoutes } from './blocks/routes'
import { contactRoutes } from './contact/routes'
import { tellOfReturn } from './deals/endings'
import { dealRoutes } from './deals/routes'
import { closeAgreedSale } from './deals/sale'
import { deviceRoutes } from './devices/routes'
import { discoveryRoutes } from './discovery/routes'
import { tellOfExpiry, tellOfOpening } from './favourites/news'
import { favouriteRoutes } from './favourites/routes'
import { forgetOldNews } from './frame/outbox'
import { forgetOldReplies, replyRoutes } from './frame/replies'
import { type Routes } from './frame/routes'
import { type DueWork, type ListingReaction } from './frame/service'
import { feedRoutes } from './imports/feedRoutes'
import { portalRoutes } from './imports/portalRoutes'
import { tellOfNewListings } from './listings/lifecycle'
import { listingReadRoutes } from './listings/reading/routes'
import { listingWriteRoutes } from './listings/writing/routes'
import { cancelOpenHouses } from './openHouses/cancel'
import { openHouseRoutes } from './openHouses/routes'
import { forgetOldVisits, pageRoutes } from './pages/routes'
import { appLinkRoutes } from './passkeys/appLinks'
import { forgetLateCeremonies } from './passkeys/ceremonies'
import { passkeyRoutes } from './passkeys/routes'
import { radarRoutes } from './radar/routes'
import { tellRadars } from './radar/tellRadars'
import { rateRoutes } from './rate/routes'
import { reportRoutes } from './reports/routes'
import { reviewRoutes } from './reviews/routes'
import { uploadRoutes } from './uploads/routes'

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
  favouriteRoutes,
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

export const dueWork: DueWork[] = [tellOfExpiry, tellOfNewListings, tellOfAuctionEnd]

/** Drops what nobody needs any more; has time until the next minute. */
export const cleaning: DueWork[] = [
  forgetUnusedTokens,
  forgetOldTries,
  forgetLateCeremonies,
  forgetOldVisits,
  forgetOldNews,
  forgetOldReplies,
]

/** What others do when a listing has just become open, or was closed by its owner: a moderator sells nothing. */
export const listingOpened: ListingReaction[] = [tellRadars, tellOfOpening, tellOfReturn]
export const listingClosed: ListingReaction[] = [closeAgreedSale]

/** What can't take place once a home is no longer to be had. */
export const endEvents: ListingReaction[] = [cancelOpenHouses, cancelAuctions]
