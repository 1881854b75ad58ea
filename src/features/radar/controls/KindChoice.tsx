import { useI18n } from '@/core/i18n'
import { ChipRow } from '@/listing-ui/place'
import { Chip, SegmentedControl } from '@/ui'

import { type Change, type RadarFilters } from '../matching/filters'
import { dealColor } from './dealColor'

type KindChoiceProps = Pick<RadarFilters, 'transactionType' | 'propertyType'> & {
  choose: (change: Change) => void
  /** Offers "any" as a property type. */
  hasAny?: boolean
}

const titles = {
  ALL: 'radar.calibration.legacy.propertyAll',
  FLAT: 'radar.home.propertyFlat',
  HOUSE: 'radar.home.propertyHouse',
  PLOT: 'radar.home.propertyPlot',
  COMMERCIAL: 'radar.home.propertyPremises',
} as const

const [any, ...kinds] = Object.keys(titles) as (keyof typeof titles)[]

/** Rent or sale, and the property type. */
export function KindChoice({ transactionType, propertyType, choose, hasAny = false }: KindChoiceProps) {
  const { t } = useI18n()
  const color = dealColor(transactionType)
  return (
    <>
      <SegmentedControl
        kind="choice"
        color={color}
        value={transactionType}
        onChange={value => choose(() => ({ transactionType: value }))}
        options={[
          { value: 'RENT', title: t('radar.calibration.rent') },
          { value: 'SELL', title: t('radar.calibration.buy') },
        ]}
      />
      <ChipRow
        names={hasAny ? [any!, ...kinds] : kinds}
        chosen={propertyType}
        renderChip={kind => (
          <Chip
            title={t(titles[kind])}
            isSelected={kind === propertyType}
            color={color}
            onPress={() => choose(() => ({ propertyType: kind }))}
          />
        )}
      />
    </>
  )
}
