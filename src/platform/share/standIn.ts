import { freshState } from '@/testing/standIns'

import { type Share, type ShareContent } from './types'

export type * from './types'

export const shareStandIn = freshState(() => ({
  shared: [] as ShareContent[],
  outcome: 'shared' as Awaited<ReturnType<Share>>,
}))

export const share: Share = async content => {
  shareStandIn.shared.push(content)
  return shareStandIn.outcome
}
