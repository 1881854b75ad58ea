import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down'
import BedDouble from 'lucide-react-native/icons/bed-double'
import Layers from 'lucide-react-native/icons/layers-2'
import Leaf from 'lucide-react-native/icons/leaf'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Square from 'lucide-react-native/icons/square'

import { useI18n } from '@/core/i18n'
import { Banner, InfoGroup } from '@/ui'

import { KindChoice } from '../../controls/KindChoice'
import { TitledCard } from '../../controls/TitledCard'
import { Dimensions, type DimensionsProps } from './Dimensions'
import { useChoose, useDealColor, useEdited } from './editor'
import { SwitchRow } from './SwitchRow'

/** The radar's criteria, shown while it is on. */
export const WishSections = (props: DimensionsProps) => (
  <>
    <Kind />
    <Dimensions {...props} />
    <Amenities />
    <Disclaimer />
  </>
)

function Kind() {
  const { t } = useI18n()
  const transactionType = useEdited(filters => filters.transactionType)
  const propertyType = useEdited(filters => filters.propertyType)
  return (
    <TitledCard title={t('radar.calibration.purposeAndType')}>
      <KindChoice transactionType={transactionType} propertyType={propertyType} choose={useChoose()} />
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
