import { type ReactElement, useEffect, useRef } from 'react'
import { type LayoutRectangle, ScrollView, StyleSheet, View, type ViewStyle } from 'react-native'

export type ChipRowProps<Name extends string> = {
  names: readonly Name[]
  /** Scrolled to the middle of the row. */
  chosen?: string
  renderChip: (name: Name) => ReactElement
}

/** Chips in one row that scrolls sideways, up to the edges of the card or sheet around it. */
export function ChipRow<Name extends string>({ names, chosen, renderChip }: ChipRowProps<Name>) {
  const row = useRef<ScrollView>(null)
  const layout = useRef({ width: 0, chips: new Map<string, LayoutRectangle>() })
  useEffect(() => bringToMiddle(row.current, layout.current, chosen, true), [chosen])
  return (
    <ScrollView
      ref={row}
      horizontal
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => {
        layout.current.width = nativeEvent.layout.width
        bringToMiddle(row.current, layout.current, chosen, false)
      }}
      style={styles.row}
      contentContainerStyle={styles.chips}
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

const EDGE = 16

const styles = StyleSheet.create({
  // Chromium leaves a focused chip cut off if 32 px of it are visible inside this padding.
  row: { flexGrow: 0, marginHorizontal: -EDGE, scrollPaddingLeft: 100, scrollPaddingRight: 100 } as ViewStyle,
  chips: { gap: 8, paddingHorizontal: EDGE },
})
