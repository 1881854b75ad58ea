import { AccessibilityInfo, Platform } from 'react-native'

import { type Announce, type ReadFrom } from './types'

export type * from './types'

export const announce: Announce = text => AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true })

/** For texts with the role "alert": Android announces them by itself, iOS doesn't. */
export const announceAlert: Announce = Platform.OS === 'ios' ? announce : () => {}

export const readFrom: ReadFrom = view => AccessibilityInfo.sendAccessibilityEvent(view, 'focus')
