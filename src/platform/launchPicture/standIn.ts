import { type FadeLaunchPicture } from './types'

export type * from './types'

export const fadeLaunchPicture: FadeLaunchPicture = () => {}
