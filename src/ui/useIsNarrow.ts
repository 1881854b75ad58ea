import { useWindowDimensions } from 'react-native'

/** True on the smallest phones, where some icons and margins make way for texts. */
export const useIsNarrow = () => useWindowDimensions().width < 360

/** True on phones in landscape, which only browsers allow: too low for stacked layouts. */
export function useIsLandscape(): boolean {
  const { width, height } = useWindowDimensions()
  return height < 480 && width > height
}
