import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { METRO_STRICT_CITIES, STRICT_CITY_DISTRICTS } from '@/domain/places'
import { type AnyColor, Chip, Text } from '@/ui'

import { ChipRow } from './ChipRow'

export type PlaceChoiceProps = {
  /** Default: all cities that have districts. */
  cities?: readonly string[]
  /** Null when something else than a city was chosen. */
  city: string | null
  onCityPress: (city: string) => void
  /** Above the cities, and above the districts. */
  cityHeading: string
  districtHeading: string
  /** Title of a city's chip instead of its name, for example with a count. */
  cityTitle?: (city: string) => string
  /** Default: the districts of `city`. */
  districts?: readonly string[]
  /** One or several; the caller decides what a press does. */
  chosenDistricts: readonly string[]
  onDistrictPress: (district: string) => void
  /** Text for cities without districts. Without it, the section is hidden. */
  noDistricts?: string
  /** Districts in one row that scrolls, like the cities. */
  isCompact?: boolean
  color?: AnyColor
  /** Between city and districts. */
  children?: ReactNode
}

/** Lets the user choose a Polish city, then its districts. */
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
