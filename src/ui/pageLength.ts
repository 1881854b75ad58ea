import { PixelRatio } from 'react-native'

/**
 * Of a page in a row, with its gap. Android rests only at whole pixels, cut off from the length it is given: with any
 * other one each page would lie a little farther beside its place.
 */
export const pageOf = (length: number) => PixelRatio.roundToNearestPixel(length)

/** For `snapToInterval`: what is counted in pixels must not come out just below a whole one. */
export const snapTo = (pageLength: number) => pageLength + 0.001
