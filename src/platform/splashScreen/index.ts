import { setOptions } from 'expo-splash-screen'

import { type HideSplashScreen } from './types'

export type * from './types'

export const hideSplashScreen: HideSplashScreen = duration => setOptions({ fade: true, duration })
