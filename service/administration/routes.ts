import { type Routes } from '../lib/routes'
import { coreRoutes } from './coreRoutes'
import { legalRoutes } from './legalRoutes'
import { listingRoutes } from './listingRoutes'
import { radarAnalyticsRoutes } from './radarRoutes'
import { reportQueueRoutes } from './reportRoutes'
import { settingsRoutes } from './settingsRoutes'
import { statisticsRoutes } from './statisticsRoutes'
import { userRoutes } from './userRoutes'

export const administrationRoutes: Routes[] = [
  settingsRoutes,
  listingRoutes,
  userRoutes,
  radarAnalyticsRoutes,
  reportQueueRoutes,
  legalRoutes,
  statisticsRoutes,
  coreRoutes,
]
