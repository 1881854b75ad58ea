import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { METRO_STRICT_CITIES, STRICT_CITY_DISTRICTS } from '@/domain/places'
import { type AnyColor, Chip, Text } from '@/ui'

import { ChipRow } from './ChipRow'

export type PlaceChoiceProps = {
  /** All cities with a list of districts when not given. */
  cities?: readonly string[]
  /** Null when something else than a city was chosen. */
  city: string | null
  onCityPress: (city: string) => void
  /** Above the cities, and above the districts. */
  cityHeading: string
  districtHeading: string
  /** In place of the bare name: with a count, or a text for the whole country. */
  cityTitle?: (city: string) => string
  /** Those of the city when not given. */
  districts?: readonly string[]
  /** One or several: the caller decides what a press means. */
  chosenDistricts: readonly string[]
  onDistrictPress: (district: string) => void
  /** For a city without districts; otherwise their part is left out. */
  noDistricts?: string
  /** Districts in one row that scrolls, like the cities. */
  isCompact?: boolean
  color?: AnyColor
  /** Between city and districts. */
  children?: ReactNode
}

/** A Polish city, then its districts. */
export function PlaceChoice(props: PlaceChoiceProps) {
  const { cities = METRO_STRICT_CITIES, city, onCityPress, cityHeading, cityTitle = name => name } = props
  const { districts = STRICT_CITY_DISTRICTS[city ?? ''] ?? [], chosenDistricts, onDistrictPress } = props
  const { districtHeading, noDistricts, isCompact = false, color, children } = props
  const district = (name: string) => (
    <Chip
      key={name}
      title={name}
      color={color}
      isSelected={chosenDistricts.includes(name)}
      onPress={() => onDistrictPress(name)}
    />
  )
  return (
    <View style={styles.choice}>
      <Text variant="overline">{cityHeading}</Text>
      <ChipRow
        names={cities}
        chosen={city ?? undefined}
        renderChip={name => (
          <Chip title={cityTitle(name)} color={color} isSelected={name === city} onPress={() => onCityPress(name)} />
        )}
      />
      {children}
      {(districts.length > 0 || noDistricts !== undefined) && <Text variant="overline">{districtHeading}</Text>}
      {districts.length === 0 && noDistricts !== undefined && <Text variant="caption">{noDistricts}</Text>}
      {isCompact ? (
        <ChipRow names={districts} renderChip={district} />
      ) : (
        <View style={styles.districts}>{districts.map(district)}</View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  choice: { gap: 10 },
  districts: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
})
