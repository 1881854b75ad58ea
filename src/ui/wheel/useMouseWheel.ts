import { type ViewProps, type ViewStyle } from 'react-native'

/** Touch alone turns a column on phones. */
export const useMouseWheel = (
  _hasHint: boolean,
  _onTurn: () => void,
): { holdProps: ViewProps; scrollStyle?: ViewStyle } => ({ holdProps: {} })
