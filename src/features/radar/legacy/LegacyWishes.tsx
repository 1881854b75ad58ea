import ShieldCheck from 'lucide-react-native/icons/shield-check'

import { useI18n } from '@/core/i18n'
import { AmountField, Banner, Card, type ColorName, InfoGroup, InfoRow, Switch } from '@/ui'

import { CityChoice } from '../controls/CityChoice'
import { KindChoice } from '../controls/KindChoice'
import { TitledCard } from '../controls/TitledCard'
import { type Change, type RadarFilters } from '../matching/filters'
import { type NumberTexts, readNumbers, textsOf } from './numberTexts'

type LegacyWishesProps = {
  filters: RadarFilters
  color: ColorName
  choose: (change: Change) => void
  texts: NumberTexts
  onTextsChange: (texts: NumberTexts) => void
}

const numberFields = [
  { field: 'maxPrice', unit: 'PLN', isGrouped: true },
  { field: 'minArea', unit: 'm²' },
  { field: 'minYear' },
] as const

const amenities = ['requireBalcony', 'requireGarden', 'requireElevator', 'requireFurnished'] as const

export function LegacyWishes({ filters, color, choose, texts, onTextsChange }: LegacyWishesProps) {
  const { t } = useI18n()
  const { transactionType, propertyType, city, selectedDistricts } = filters
  return (
    <>
      <TitledCard title={t('radar.calibration.legacy.purposeAndType')}>
        <KindChoice transactionType={transactionType} propertyType={propertyType} choose={choose} hasAny />
      </TitledCard>
      <Card>
        <CityChoice city={city} selectedDistricts={selectedDistricts} color={color} choose={choose} />
      </Card>
      <TitledCard title={t('radar.calibration.legacy.preciseDimensions')}>
        {numberFields.map(({ field, ...look }) => (
          <AmountField
            key={field}
            {...look}
            label={t(`radar.calibration.legacy.${field}`)}
            value={texts[field]}
            onChange={text => onTextsChange({ ...texts, [field]: text })}
            onBlur={() => onTextsChange(textsOf(readNumbers(texts)))}
          />
        ))}
      </TitledCard>

      <InfoGroup title={t('radar.calibration.legacy.amenities')}>
        {amenities.map(wish => {
          const title = t(`radar.calibration.${wish}`)
          const toggle = (isWanted: boolean) => choose(() => ({ [wish]: isWanted }))
          return (
            <InfoRow
              key={wish}
              title={title}
              right={<Switch label={title} value={filters[wish]} onChange={toggle} color={color} />}
            />
          )
        })}
      </InfoGroup>
      <Banner tone="accent" icon={ShieldCheck}>
        {t('radar.calibration.legacy.disclaimer')}
      </Banner>
    </>
  )
}
