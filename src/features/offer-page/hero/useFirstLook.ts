import { useWindowDimensions } from 'react-native'

import { useInsets, useCompactFontScale } from '@/ui'

const HIGHEST = 450
/** More room for the photo where texts take fewer lines. */
const WIDE = { from: 700, gain: 90 }
const LOWEST = 160
/** Below it a photo says too little: the explanations in the bar leave their room to it. */
const LOW = 290

// In points, at the usual size of letters.
const TITLE_LINE = 32
const LETTER = 14
const HEAD = 166
const BAR = 306
const SHORT_BAR = 210

/**
 * How the window is shared out so that photo, title, place and price are in sight at once. It goes by what is known at
 * first: a photo that followed what is drawn below it would jump.
 */
export function useFirstLook(title = '') {
  const { width, height } = useWindowDimensions()
  const { bottom } = useInsets()
  const scale = useCompactFontScale()
  // Of large letters fewer words fit, and more of each line stays empty.
  const spare = scale > 1 ? 1.25 : 1
  const lines = Math.ceil((title.length * LETTER * scale * spare) / (width - 40))
  const head = HEAD + Math.max(0, lines - 2) * TITLE_LINE - (width > WIDE.from ? WIDE.gain : 0)
  const leftBeside = (bar: number) => height - Math.max(bottom, 16) - (head + bar) * scale
  const isLow = leftBeside(BAR) < LOW
  const photoHeight = Math.max(LOWEST, Math.min(HIGHEST, leftBeside(isLow ? SHORT_BAR : BAR)))
  return { photoHeight, isLow }
}
