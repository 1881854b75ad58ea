import Search from 'lucide-react-native/icons/search'
import X from 'lucide-react-native/icons/x'

import { useI18n } from '@/core/i18n'
import { comparePolish, getStrictDistrictsForCity, METRO_STRICT_CITIES, normalizeLocationMatch } from '@/domain/places'
import { PlaceChoice, PolandScopeNote } from '@/listing-ui/place'
import { Button, IconButton, Text, TextField } from '@/ui'

import { useHomeStore } from '../state/homeStore'
import { useDraft, useDraftColor, useSearchCounts } from './useDraft'

/** The empty name stands for the whole country. */
const cities = ['', ...[...METRO_STRICT_CITIES].sort(comparePolish)]

/** A city in Poland, chosen or typed, and its districts. */
export function PolishPlaceChoice() {
  const { t } = useI18n()
  const color = useDraftColor()
  const { city, districts, locationMode, mapBounds } = useDraft(draft => draft)
  const counts = useSearchCounts()
  const store = useHomeStore()
  const chooseCity = (name: string) =>
    store.changeDraft({ locationMode: 'CITY', city: name, districts: [], mapBounds: null })
  const toggleDistrict = (name: string) => {
    // Reads the current state, because a second tap may come before the next render.
    const before = store.getState().searchSheet.draft.districts
    const chosen = before.includes(name) ? before.filter(each => each !== name) : [...before, name]
    store.changeDraft({ locationMode: 'CITY', districts: chosen, mapBounds: null })
  }
  const titleOf = (name: string) =>
    name === ''
      ? `${t('radar.advancedSearch.allCitiesInCountry')} (${counts.inCountry})`
      : `${name} (${counts.cities.get(normalizeLocationMatch(name)) ?? 0})`

  const typed = city.trim()
  return (
    <>
      <PolandScopeNote variant="inline" />
      <PlaceChoice
        cityHeading={t('radar.advancedSearch.plCitySection')}
        cities={cities}
        city={locationMode === 'CITY' && !mapBounds ? city : null}
        cityTitle={titleOf}
        onCityPress={chooseCity}
        districtHeading={t('radar.calibration.districts', { city: typed })}
        districts={typed ? getStrictDistrictsForCity(typed) : []}
        chosenDistricts={districts}
        onDistrictPress={toggleDistrict}
        noDistricts={typed ? t('radar.calibration.legacy.districtsUnmapped') : undefined}
        color={color}
      >
        <TextField
          icon={Search}
          placeholder={t('radar.home.searchPlaceholder')}
          value={city}
          onChangeText={chooseCity}
          autoCorrect={false}
          autoCapitalize="words"
          returnKeyType="done"
          right={
            typed !== '' && (
              <IconButton
                icon={X}
                label={t('radar.home.galleryClearFilters')}
                size={32}
                color="textMuted"
                onPress={() => store.changeDraft({ city: '', districts: [] })}
              />
            )
          }
        />
        <Text variant="caption">{t('radar.advancedSearch.polandScopeHint')}</Text>
      </PlaceChoice>
      {districts.length > 0 && (
        <Button
          title={t('radar.advancedSearch.clearDistricts')}
          kind="plain"
          size="small"
          color={color}
          onPress={() => store.changeDraft({ districts: [] })}
        />
      )}
      <Text variant="caption" align="center">
        {t('radar.advancedSearch.plOrMapDivider')}
      </Text>
    </>
  )
}
