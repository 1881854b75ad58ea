import { type ReactElement, useEffect, useRef } from 'react'
import { type LayoutRectangle, ScrollView, StyleSheet, View } from 'react-native'

type ChipRowProps = {
  names: readonly string[]
  /** Is brought to the middle of the row. */
  chosen?: string
  renderChip: (name: string) => ReactElement
}

/** Chips in one row that scrolls sideways. */
export function ChipRow({ names, chosen, renderChip }: ChipRowProps) {
  const row = useRef<ScrollView>(null)
  const layout = useRef({ width: 0, chips: new Map<string, LayoutRectangle>() })
  useEffect(() => bringToMiddle(row.current, layout.current, chosen, true), [chosen])
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => {
        layout.current.width = nativeEvent.layout.width
        bringToMiddle(row.current, layout.current, chosen, false)
      }}
      contentContainerStyle={styles.row}
    >
      {names.map(name => (
        <View
          key={name}
          onLayout={({ nativeEvent }) => {
            layout.current.chips.set(name, nativeEvent.layout)
            if (name === chosen) bringToMiddle(row.current, layout.current, chosen, false)
          }}
        >
          {renderChip(name)}
        </View>
      ))}
    </ScrollView>
  )
}

type RowLayout = { width: number; chips: ReadonlyMap<string, LayoutRectangle> }

function bringToMiddle(row: ScrollView | null, { width, chips }: RowLayout, chosen = '', animated: boolean) {
  const chip = chips.get(chosen)
  if (chip && width > 0) row?.scrollTo({ x: Math.max(0, chip.x + (chip.width - width) / 2), animated })
}

const styles = StyleSheet.create({ row: { gap: 8 } })
