import { useWindowDimensions } from 'react-native'

/** The smallest phones have no room to spare: what says little gives way to texts. */
export const useIsNarrow = () => useWindowDimensions().width < 360

/** A phone that is held sideways in a browser: what stands one above the other elsewhere has no room for it. */
export function useIsLandscape(): boolean {
  const { width, height } = useWindowDimensions()
  return height < 480 && width > height
}
