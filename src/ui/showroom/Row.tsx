import { type PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'

/** Components side by side, as many as fit. */
export const Row = ({ children }: PropsWithChildren) => <View style={styles.row}>{children}</View>

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
})
