import { haptic } from '@/platform/haptics'
import { Segments, type SegmentsProps } from '@/ui'

/** A choice that colours what follows from it: sale is green and rent blue. */
export const AdvancedFilterSegment = <Value extends string>({ onChange, ...segments }: SegmentsProps<Value>) => (
  <Segments
    kind="choice"
    {...segments}
    onChange={value => {
      haptic('selection')
      onChange(value)
    }}
  />
)
