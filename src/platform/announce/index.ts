import { AccessibilityInfo, Platform } from 'react-native'

import { type Announce, type ReadFrom } from './types'

export type * from './types'

export const announce: Announce = text => AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true })

/** For what has the role "alert": Android reads that by itself, an iPhone doesn't. */
export const announceAlert: Announce = Platform.OS === 'ios' ? announce : () => {}

export const readFrom: ReadFrom = view => AccessibilityInfo.sendAccessibilityEvent(view, 'focus')
