import { SegmentedControl, type SegmentedControlProps, withHaptic } from '@/ui'

export const AdvancedFilterSegment = <Value extends string>({
  onChange,
  ...segments
}: SegmentedControlProps<Value>) => (
  <SegmentedControl kind="choice" {...segments} onChange={withHaptic('selection', onChange)} />
)
