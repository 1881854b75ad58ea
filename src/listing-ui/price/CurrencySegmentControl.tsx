/*
 * Lets the user choose between PLN and EUR; the parent holds the choice, and its onChange is
 * wrapped in a selection haptic before the segmented control gets it.
 */
import { type CurrencyCode } from '@/domain/money'
import { SegmentedControl, withHaptic } from '@/ui'

const options = [
  { value: 'PLN', title: 'PLN' },
  { value: 'EUR', title: 'EUR' },
] as const

type CurrencySegmentControlProps = { value: CurrencyCode; onChange: (currency: CurrencyCode) => void }

/** The currency of a typed price. */
export function CurrencySegmentControl({ value, onChange }: CurrencySegmentControlProps) {
  return (
    <SegmentedControl options={options} value={value} color="#007AFF" onChange={withHaptic('selection', onChange)} />
  )
}
