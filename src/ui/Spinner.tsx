import { ActivityIndicator } from 'react-native'

import { useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf } from './theme/tokens'

export type SpinnerProps = {
  size?: 'small' | 'large'
  color?: AnyColor
  /** For screen readers, if no text beside the spinner says what is loading. */
  label?: string
}

export function Spinner({ size = 'small', color = 'textMuted', label }: SpinnerProps) {
  return (
    <ActivityIndicator
      size={size}
      color={colorOf(useTheme(), color)}
      role="progressbar"
      aria-label={label}
      aria-hidden={label === undefined}
    />
  )
}
