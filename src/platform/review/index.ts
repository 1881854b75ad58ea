import * as StoreReview from 'expo-store-review'

import { type Review } from './types'

export type * from './types'

export const review: Review = {
  hasStore: true,
  request: async () => {
    try {
      if (!(await StoreReview.isAvailableAsync())) return false
      await StoreReview.requestReview()
      return true
    } catch {
      return false
    }
  },
}
