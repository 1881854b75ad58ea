import { setOptions } from 'expo-splash-screen'

import { type FadeLaunchPicture } from './types'

export type * from './types'

export const fadeLaunchPicture: FadeLaunchPicture = duration => setOptions({ fade: true, duration })
