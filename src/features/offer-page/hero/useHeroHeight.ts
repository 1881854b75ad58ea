import { useWindowDimensions } from 'react-native'

import { useCompactFontScale, useInsets } from '@/ui'

const HIGHEST = 450
/** In wide windows texts take fewer lines, which leaves more room for the photo. */
const WIDE = { from: 700, gain: 90 }
const LOWEST = 160
/** If the photo would be lower than this, the bar leaves out its explanations. */
const LOW = 290

// In points, at the default font size.
const TITLE_LINE = 32
const LETTER = 14
const HEAD = 166
const BAR = 306
const SHORT_BAR = 210

/**
 * Divides the window so that photo, title, location and price are visible at once. Estimated from the title's length,
 * because a photo that followed the measured layout would jump.
 */
export function useHeroHeight(title = '') {
  const { width, height } = useWindowDimensions()
  const { bottom } = useInsets()
  const scale = useCompactFontScale()
  // Fewer large words fit into a line, which leaves more of it empty.
  const spare = scale > 1 ? 1.25 : 1
  const lines = Math.ceil((title.length * LETTER * scale * spare) / (width - 40))
  const head = HEAD + Math.max(0, lines - 2) * TITLE_LINE - (width > WIDE.from ? WIDE.gain : 0)
  const leftBeside = (bar: number) => height - Math.max(bottom, 16) - (head + bar) * scale
  const isLow = leftBeside(BAR) < LOW
  const photoHeight = Math.max(LOWEST, Math.min(HIGHEST, leftBeside(isLow ? SHORT_BAR : BAR)))
  return { photoHeight, isLow }
}
