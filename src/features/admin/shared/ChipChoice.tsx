import { StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'
import { type AnyColor, Chip } from '@/ui'

type ChipChoiceProps<Value extends string> = {
  options: readonly { value: Value; title: string; color?: AnyColor }[]
  value: Value
  onChange: (value: Value) => void
}

/** Choice of one value. Chips without room wrap into the next row. */
export const ChipChoice = <Value extends string>({ options, value: chosen, onChange }: ChipChoiceProps<Value>) => (
  <View role="group" style={styles.chips}>
    {options.map(({ value, title, color }) => (
      <Chip
        key={value}
        title={title}
        color={color}
        isSelected={value === chosen}
        onPress={() => {
          if (value === chosen) return
          haptic('selection')
          onChange(value)
        }}
      />
    ))}
  </View>
)

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } })
