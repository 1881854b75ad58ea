import { Dimensions } from 'react-native'

/** The window as it was when the app loaded: nothing moves if it changes while the splash plays. */
export const { width: WIDTH, height: HEIGHT } = Dimensions.get('window')

export const LOGO_SIZE = Math.round(Math.min(Math.max(0.88 * WIDTH, 260), 0.48 * HEIGHT, 540))

export const EXIT_UP = -0.52 * HEIGHT
export const EXIT_DOWN = 0.52 * HEIGHT
