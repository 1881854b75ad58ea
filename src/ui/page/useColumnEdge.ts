import { useWindowDimensions } from 'react-native'

const COLUMN = 600

/** The space beside a page's content, which stands in a column where the window is wide; `edge` is that of phones. */
export const useColumnEdge = (edge = 0) => edge + Math.max(0, (useWindowDimensions().width - COLUMN) / 2)
