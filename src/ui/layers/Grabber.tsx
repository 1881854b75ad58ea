import { StyleSheet, View } from 'react-native'

import { useTheme } from '../theme/ThemeProvider'

/** The short bar at the top of a sheet that can be dragged down. */
export function Grabber() {
  const { colors } = useTheme()
  return <View style={[styles.bar, { backgroundColor: colors.textFaint }]} />
}

const styles = StyleSheet.create({
  bar: { alignSelf: 'center', width: 38, height: 5, borderRadius: 3, opacity: 0.6 },
})
