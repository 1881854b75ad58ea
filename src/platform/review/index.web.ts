import { type RequestReview } from './types'

export type * from './types'

/** Web pages have no store. */
export const requestReview: RequestReview = async () => false
