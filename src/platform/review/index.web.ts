import { type Review } from './types'

export type * from './types'

export const review: Review = { hasStore: false, request: async () => false }
