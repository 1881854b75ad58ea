import { useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Chip } from '@/ui'

type ChipRowProps<Value extends string> = {
  /** What is chosen, for screen readers. */
  label: string
  options: readonly Value[]
  titleOf?: (value: Value) => string
  isSelected: (value: Value) => boolean
  color: string
  onPress: (value: Value) => void
}

/** Values side by side that go on to the right. It begins with the first chosen one in view. */
export function ChipRow<Value extends string>(props: ChipRowProps<Value>) {
  const { label, options, titleOf = String, isSelected, color, onPress } = props
  const row = useRef<ScrollView>(null)
  const hasBegun = useRef(false)
  const first = options.find(isSelected)

  const begin = (x: number) => {
    if (!hasBegun.current) row.current?.scrollTo({ x: Math.max(0, x - EDGE - 40), animated: false })
    hasBegun.current = true
  }
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      role="group"
      aria-label={label}
      style={styles.row}
      contentContainerStyle={styles.content}
    >
      {options.map(value => (
        <View key={value} onLayout={value === first ? event => begin(event.nativeEvent.layout.x) : undefined}>
          <Chip title={titleOf(value)} isSelected={isSelected(value)} color={color} onPress={() => onPress(value)} />
        </View>
      ))}
    </ScrollView>
  )
}

/** It reaches the edges of the card around it. */
const EDGE = 16

const styles = StyleSheet.create({
  row: { marginHorizontal: -EDGE, flexGrow: 0 },
  content: { gap: 8, paddingHorizontal: EDGE },
})
