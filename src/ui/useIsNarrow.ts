import { useWindowDimensions } from 'react-native'

/** The smallest phones have no room to spare: what says little gives way to texts. */
export const useIsNarrow = () => useWindowDimensions().width < 360
