import { Platform } from 'react-native'

import { MAX_FONT_SCALE } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { withAlpha } from '../theme/tokens'

/**
 * What every text field takes from the theme, and how far its letters may grow. Android paints a selection as it is,
 * iPhones and browsers thin it.
 */
export function useInputLook(color: string, maxFontSizeMultiplier = MAX_FONT_SCALE) {
  const { mode } = useTheme()
  const selection =
    Platform.OS === 'android'
      ? { selectionColor: withAlpha(color, 0.35), cursorColor: color, selectionHandleColor: color }
      : { selectionColor: color }
  return { keyboardAppearance: mode, maxFontSizeMultiplier, ...selection }
}
