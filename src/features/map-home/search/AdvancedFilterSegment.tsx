import { haptic } from '@/platform/haptics'
import { SegmentedControl, type SegmentedControlProps } from '@/ui'

export const AdvancedFilterSegment = <Value extends string>({
  onChange,
  ...segments
}: SegmentedControlProps<Value>) => (
  <SegmentedControl
    kind="choice"
    {...segments}
    onChange={value => {
      haptic('selection')
      onChange(value)
    }}
  />
)
