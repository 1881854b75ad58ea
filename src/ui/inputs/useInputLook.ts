import { Platform } from 'react-native'

import { MAX_FONT_SCALE } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { withAlpha } from '../theme/tokens'

/**
 * Returns the props that all text fields share: theme colours, and the limit of the font scale. Android needs a
 * translucent selection colour; iOS and browsers make it translucent themselves.
 */
export function useInputLook(color: string, maxFontSizeMultiplier = MAX_FONT_SCALE) {
  const { mode } = useTheme()
  const selection =
    Platform.OS === 'android'
      ? { selectionColor: withAlpha(color, 0.35), cursorColor: color, selectionHandleColor: color }
      : { selectionColor: color }
  return { keyboardAppearance: mode, maxFontSizeMultiplier, ...selection }
}
