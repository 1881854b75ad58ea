import { useI18n } from '@/core/i18n'
import { DEFAULT_LOCALITY_COUNTRY, DEFAULT_LOCALITY_COUNTRY_CODE, STRICT_CITY_DISTRICTS } from '@/domain/places'
import { PlaceChoice } from '@/listing-ui/place'
import { type AnyColor } from '@/ui'

import { type Change, type RadarFilters } from '../matching/filters'

type CityChoiceProps = Pick<RadarFilters, 'city' | 'selectedDistricts'> & {
  color: AnyColor
  choose: (change: Change) => void
}

/** Resets the country, because the previous area may have been abroad. */
const inPoland = { localityCountry: DEFAULT_LOCALITY_COUNTRY, localityCountryCode: DEFAULT_LOCALITY_COUNTRY_CODE }

/** A large city, at first with all of its districts. */
export function CityChoice({ city, selectedDistricts, color, choose }: CityChoiceProps) {
  const { t } = useI18n()
  return (
    <PlaceChoice
      isCompact
      color={color}
      city={city}
      onCityPress={name =>
        choose(() => ({ ...inPoland, city: name, selectedDistricts: STRICT_CITY_DISTRICTS[name] ?? [] }))
      }
      cityHeading={t('radar.calibration.metropolis')}
      chosenDistricts={selectedDistricts}
      onDistrictPress={name => choose(toggledDistrict(name))}
      districtHeading={t('radar.calibration.districts', { city })}
      noDistricts={t('radar.calibration.legacy.districtsUnmapped')}
    />
  )
}

const toggledDistrict =
  (district: string): Change =>
  ({ selectedDistricts }) => ({
    selectedDistricts: selectedDistricts.includes(district)
      ? selectedDistricts.filter(name => name !== district)
      : [...selectedDistricts, district],
  })
