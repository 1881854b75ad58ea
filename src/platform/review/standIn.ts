import { freshState } from '@/testing/standIns'

import { type RequestReview } from './types'

export type * from './types'

export const reviewStandIn = freshState(() => ({ isAvailable: true, timesRequested: 0 }))

export const requestReview: RequestReview = async () => {
  if (reviewStandIn.isAvailable) reviewStandIn.timesRequested += 1
  return reviewStandIn.isAvailable
}
