import { useWindowDimensions } from 'react-native'

const COLUMN = 600

/**
 * Returns the horizontal padding of a page: `edge` on phones, more in wide windows, where the content is a centred
 * column.
 */
export const useColumnEdge = (edge = 0) => edge + Math.max(0, (useWindowDimensions().width - COLUMN) / 2)
