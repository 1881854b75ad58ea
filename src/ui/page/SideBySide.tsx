/*
 * Wraps each child in a cell that takes an equal share of the row: two cells in 300 points get
 * (300 - 12) / 2 = 144 each. `Children.toArray` drops null and false, so a conditional child
 * leaves no gap.
 */
import { Children, type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

export type SideBySideProps = { children: ReactNode; style?: StyleProp<ViewStyle> }

/** Buttons, fields or wheels in a row, equally wide. */
export const SideBySide = ({ children, style }: SideBySideProps) => (
  <View style={[styles.row, style]}>
    {Children.toArray(children).map((child, index) => (
      <View key={index} style={styles.cell}>
        {child}
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 12 }, cell: { flex: 1 } })
