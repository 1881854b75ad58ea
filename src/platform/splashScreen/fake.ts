import { type HideSplashScreen } from './types'

export type * from './types'

export const hideSplashScreen: HideSplashScreen = () => {}
