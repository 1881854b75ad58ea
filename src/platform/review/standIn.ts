import { freshState } from '@/testing/standIns'

import { type Review } from './types'

export type * from './types'

export const reviewStandIn = freshState(() => ({ hasStore: true, isAvailable: true, timesRequested: 0 }))

export const review: Review = {
  get hasStore() {
    return reviewStandIn.hasStore
  },
  request: async () => {
    if (reviewStandIn.isAvailable) reviewStandIn.timesRequested += 1
    return reviewStandIn.isAvailable
  },
}
