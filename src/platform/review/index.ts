import * as StoreReview from 'expo-store-review'

import { type RequestReview } from './types'

export type * from './types'

export const requestReview: RequestReview = async () => {
  try {
    if (!(await StoreReview.isAvailableAsync())) return false
    await StoreReview.requestReview()
    return true
  } catch {
    return false
  }
}
