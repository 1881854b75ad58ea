import ShieldCheck from 'lucide-react-native/icons/shield-check'

import { useI18n } from '@/core/i18n'
import { STRICT_CITY_DISTRICTS } from '@/domain/places'
import { PlaceChoice } from '@/listing-ui/place'
import { AmountField, Banner, Card, type ColorName, InfoGroup, InfoRow, Segments, Switch, Text } from '@/ui'

import { ChipRow } from '../controls/ChipRow'
import { type RadarFilters } from '../matching/filters'
import { type NumberTexts, readNumbers, textsOf } from './numberTexts'

type LegacyWishesProps = {
  filters: RadarFilters
  color: ColorName
  choose: (wishes: Partial<RadarFilters>) => void
  texts: NumberTexts
  onTextsChange: (texts: NumberTexts) => void
}

const kinds = {
  ALL: 'radar.calibration.legacy.propertyAll',
  FLAT: 'radar.home.propertyFlat',
  HOUSE: 'radar.home.propertyHouse',
  PLOT: 'radar.home.propertyPlot',
  COMMERCIAL: 'radar.home.propertyPremises',
} as const

const numberFields = [
  { field: 'maxPrice', unit: 'PLN', isGrouped: true },
  { field: 'minArea', unit: 'm²' },
  { field: 'minYear' },
] as const

const amenities = ['requireBalcony', 'requireGarden', 'requireElevator', 'requireFurnished'] as const

/** What a listing has to be like. */
export function LegacyWishes({ filters, color, choose, texts, onTextsChange }: LegacyWishesProps) {
  const { t } = useI18n()
  const { transactionType, city, selectedDistricts } = filters
  const toggleDistrict = (name: string) =>
    choose({
      selectedDistricts: selectedDistricts.includes(name)
        ? selectedDistricts.filter(other => other !== name)
        : [...selectedDistricts, name],
    })
  return (
    <>
      <Text variant="overline">{t('radar.calibration.legacy.purposeAndType')}</Text>
      <Card style={{ gap: 16 }}>
        <Segments
          kind="choice"
          color={color}
          value={transactionType}
          onChange={value => choose({ transactionType: value })}
          options={[
            { value: 'RENT', title: t('radar.calibration.rent') },
            { value: 'SELL', title: t('radar.calibration.buy') },
          ]}
        />
        <ChipRow
          label={t('radar.calibration.legacy.purposeAndType')}
          options={Object.keys(kinds) as (keyof typeof kinds)[]}
          titleOf={kind => t(kinds[kind])}
          isSelected={kind => kind === filters.propertyType}
          color={color}
          onPress={propertyType => choose({ propertyType })}
        />
      </Card>

      <PlaceChoice
        isCompact
        color={color}
        city={city}
        onCityPress={name => choose({ city: name, selectedDistricts: STRICT_CITY_DISTRICTS[name] ?? [] })}
        cityHeading={t('radar.calibration.metropolis')}
        chosenDistricts={selectedDistricts}
        onDistrictPress={toggleDistrict}
        districtHeading={t('radar.calibration.districts', { city })}
        noDistricts={t('radar.calibration.legacy.districtsUnmapped')}
      />

      <Text variant="overline">{t('radar.calibration.legacy.preciseDimensions')}</Text>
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

      <InfoGroup title={t('radar.calibration.legacy.amenities')}>
        {amenities.map(wish => {
          const title = t(`radar.calibration.${wish}`)
          const toggle = (isWanted: boolean) => choose({ [wish]: isWanted })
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
