import { Dimensions } from 'react-native'

/** Window size when the app loaded. The splash would jump if it followed later changes. */
export const { width: WIDTH, height: HEIGHT } = Dimensions.get('window')

export const LOGO_SIZE = Math.round(Math.min(Math.max(0.88 * WIDTH, 260), 0.48 * HEIGHT, 540))

export const EXIT_UP = -0.52 * HEIGHT
export const EXIT_DOWN = 0.52 * HEIGHT
