import { emailRoutes } from './accounts/emailRoutes'
import { phoneRoutes } from './accounts/phoneRoutes'
import { profileRoutes } from './accounts/profileRoutes'
import { signInRoutes } from './accounts/signInRoutes'
import { forgetUnusedTokens } from './accounts/tokens'
import { blockRoutes } from './blocks/routes'
import { deviceRoutes } from './devices/routes'
import { favouriteRoutes } from './favourites/routes'
import { type Routes } from './frame/routes'
import { type DueWork, type ListingReaction } from './frame/service'
import { listingReadRoutes } from './listings/readRoutes'
import { pageRoutes } from './pages/routes'
import { forgetLateCeremonies } from './passkeys/ceremonies'
import { passkeyRoutes } from './passkeys/routes'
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
  deviceRoutes,
  blockRoutes,
  reportRoutes,
  reviewRoutes,
  rateRoutes,
  listingReadRoutes,
  favouriteRoutes,
  uploadRoutes,
  pageRoutes,
]

export const dueWork: DueWork[] = [forgetUnusedTokens, forgetLateCeremonies]

/** What other resources do when a listing has just become open, or ended in any way. */
export const listingOpened: ListingReaction[] = []
export const listingClosed: ListingReaction[] = []
