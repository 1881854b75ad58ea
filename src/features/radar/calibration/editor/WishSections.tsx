import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down'
import BedDouble from 'lucide-react-native/icons/bed-double'
import Layers from 'lucide-react-native/icons/layers-2'
import Leaf from 'lucide-react-native/icons/leaf'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Square from 'lucide-react-native/icons/square'

import { useI18n } from '@/core/i18n'
import { Banner, InfoGroup, Segments } from '@/ui'

import { ChipRow } from '../../controls/ChipRow'
import { Dimensions, type DimensionsProps } from './Dimensions'
import { DEAL_COLORS, useChoose, useDealColor, useEdited } from './editor'
import { SwitchRow } from './SwitchRow'
import { TitledCard } from './TitledCard'

/** What the radar looks for, once it is on. */
export const WishSections = (props: DimensionsProps) => (
  <>
    <Kind />
    <Dimensions {...props} />
    <Amenities />
    <Disclaimer />
  </>
)

const propertyTexts = {
  FLAT: 'radar.home.propertyFlat',
  HOUSE: 'radar.home.propertyHouse',
  PLOT: 'radar.home.propertyPlot',
  COMMERCIAL: 'radar.home.propertyPremises',
} as const

const PROPERTY_TYPES = Object.keys(propertyTexts) as (keyof typeof propertyTexts)[]

function Kind() {
  const { t } = useI18n()
  const choose = useChoose()
  const transactionType = useEdited(filters => filters.transactionType)
  const propertyType = useEdited(filters => filters.propertyType)
  const title = t('radar.calibration.purposeAndType')
  return (
    <TitledCard title={title}>
      <Segments
        kind="choice"
        color={DEAL_COLORS[transactionType]}
        value={transactionType}
        onChange={value => choose('transactionType', value)}
        options={[
          { value: 'RENT', title: t('radar.calibration.rent') },
          { value: 'SELL', title: t('radar.calibration.buy') },
        ]}
      />
      <ChipRow
        label={title}
        options={PROPERTY_TYPES}
        titleOf={type => t(propertyTexts[type])}
        isSelected={type => type === propertyType}
        color={DEAL_COLORS[transactionType]}
        onPress={type => choose('propertyType', type)}
      />
    </TitledCard>
  )
}

const amenities = [
  { field: 'requireBalcony', title: 'radar.calibration.requireBalcony', icon: Square },
  { field: 'requireGarden', title: 'radar.calibration.requireGarden', icon: Leaf },
  { field: 'requireTwoLevel', title: 'radar.calibration.requireTwoLevel', icon: Layers },
  { field: 'requireElevator', title: 'radar.calibration.requireElevator', icon: ArrowUpDown },
  { field: 'requireFurnished', title: 'radar.calibration.requireFurnished', icon: BedDouble },
] as const

function Amenities() {
  const { t } = useI18n()
  const color = useDealColor()
  return (
    <InfoGroup title={t('radar.calibration.amenities')}>
      {amenities.map(amenity => (
        <SwitchRow key={amenity.field} {...amenity} color={color} />
      ))}
    </InfoGroup>
  )
}

function Disclaimer() {
  const { t } = useI18n()
  return (
    <Banner tone="accent" icon={ShieldCheck}>
      {t('radar.calibration.disclaimer')}
    </Banner>
  )
}
