import { Share as SystemShare } from 'react-native'

import { type Share } from './types'

export type * from './types'

export const share: Share = async ({ title, message }) => {
  try {
    const { action } = await SystemShare.share({ title, message })
    return action === SystemShare.dismissedAction ? 'dismissed' : 'shared'
  } catch {
    return 'unavailable'
  }
}
