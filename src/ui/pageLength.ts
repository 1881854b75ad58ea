import { PixelRatio } from 'react-native'

/**
 * Rounds the length of a page in a row, with its gap, to whole pixels. Android truncates the snap interval to whole
 * pixels: with other lengths, each page would stop a little further off.
 */
export const pageOf = (length: number) => PixelRatio.roundToNearestPixel(length)

/** For `snapToInterval`: keeps rounding errors from ending just below a whole pixel, which Android would truncate. */
export const snapTo = (pageLength: number) => pageLength + 0.001
