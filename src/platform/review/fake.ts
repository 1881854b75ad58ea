import { createFakeState } from '@/testing/fakes'

import { type Review } from './types'

export type * from './types'

export const fakeReview = createFakeState(() => ({ hasStore: true, isAvailable: true, timesRequested: 0 }))

export const review: Review = {
  get hasStore() {
    return fakeReview.hasStore
  },
  request: async () => {
    if (fakeReview.isAvailable) fakeReview.timesRequested += 1
    return fakeReview.isAvailable
  },
}
