/*
 * Turns one geocoder result into the names that the rest of the domain uses: a country, a street
 * line, a strict city, and a town or village. The functions keep no state and compare names
 * through `fold`. A field is believed after it has been checked against the others, so a street's
 * name repeated in the city field doesn't become a town. `localityNameFromGeocodedPlace` first
 * tries a village named in the typed address, then the fields in a fixed order, with
 * `isLocalityName` rejecting the unfit ones.
 */
import { readText } from '@/core/read'
import { type GeocodedPlace } from '@/platform/location'

import {
  COUNTRY_ISO_BY_LABEL_PL,
  COUNTRY_LABEL_PL_BY_NAME,
  countryLabelPlFromIso,
  DEFAULT_LOCALITY_COUNTRY,
  DEFAULT_LOCALITY_COUNTRY_CODE,
  normalizeLocalityCountryLabel,
  readCountryCode,
} from './countries'
import {
  detectStrictCityFromGeocodeText,
  hasAdministrativeWord,
  isKnownStandaloneLocality,
  isLikelyStandaloneVillage,
  isStrictCityDistrictName,
  isStrictCityName,
  strictCitiesWithDistrict,
  UNKNOWN_LOCALITY,
} from './strictCities'
import { normalizeLocationMatch } from './text'
import { extractVillageLocalityFromStreet, hasStreetTypePrefix, isVillageStyleAddress } from './villageAddress'

// Reads a single result of the geocoder. Around the big cities it often has a street, a county or a district in place
// of the town.

const fold = normalizeLocationMatch
const joinTexts = (...texts: unknown[]) => texts.map(readText).filter(Boolean).join(' ')
/**
 * An empty text is contained in every other, so callers must make sure that both sides are filled.
 */
const overlap = (a: string, b: string) => a.includes(b) || b.includes(a)

/**
 * The ISO field outranks the country text, which may hold a code itself. The returned code is
 * empty for a country that neither table knows.
 */
export function resolveLocalityCountryFromPlace(place: GeocodedPlace): { code: string; labelPl: string } {
  const country = readText(place.country)
  const code = readCountryCode(place.isoCountryCode) || readCountryCode(country)
  if (code) return { code, labelPl: countryLabelPlFromIso(code) }
  if (!country || country.toLowerCase() === 'polska') {
    return { code: DEFAULT_LOCALITY_COUNTRY_CODE, labelPl: DEFAULT_LOCALITY_COUNTRY }
  }
  // This table is searched by the lower-cased name. The last line tries the text as a Polish
  // label, spelled exactly as in the other table.
  const labelPl = COUNTRY_LABEL_PL_BY_NAME.get(country.toLowerCase())
  if (labelPl) return { code: COUNTRY_ISO_BY_LABEL_PL.get(labelPl) ?? DEFAULT_LOCALITY_COUNTRY_CODE, labelPl }
  return { code: COUNTRY_ISO_BY_LABEL_PL.get(country) ?? '', labelPl: country }
}

export type CountryFields = { localityCountry: string; localityCountryCode: string }

export function countryFieldsFromGeocodedPlace(place: GeocodedPlace | null | undefined): CountryFields {
  const { code, labelPl } = resolveLocalityCountryFromPlace(place ?? {})
  return {
    localityCountry: normalizeLocalityCountryLabel(labelPl),
    localityCountryCode: code || DEFAULT_LOCALITY_COUNTRY_CODE,
  }
}

/**
 * A name of one or two characters doesn't pass for a street line: with no street and the name
 * "12", the result is the trimmed fallback.
 */
export function streetLineFromGeocodedPlace(place: GeocodedPlace | null | undefined, fallback = ''): string {
  const street = readText(place?.street)
  if (street) return joinTexts(street, place?.streetNumber)
  const name = readText(place?.name)
  return name.length > 2 ? name : fallback.trim()
}

/** Whether a text can be the name of a town outside the strict cities. */
export const isIndependentTownName = (text: string): boolean =>
  text !== '' &&
  !hasAdministrativeWord(text) &&
  !hasStreetTypePrefix(text) &&
  !detectStrictCityFromGeocodeText(text) &&
  strictCitiesWithDistrict(text).length === 0

/**
 * The city field goes before the subregion. A candidate that equals the street is dropped, because
 * the geocoder may repeat the street there.
 */
export function extractIndependentMunicipalityFromGeocodedPlace(place: GeocodedPlace): string | null {
  const street = fold(place.street)
  const isTown = (text: string) => isIndependentTownName(text) && fold(text) !== street
  return [readText(place.city), readText(place.subregion)].find(isTown) ?? null
}

export function detectStrictCityFromGeocodedPlace(place: GeocodedPlace): string | null {
  const byCity = detectStrictCityFromGeocodeText(place.city)
  if (byCity) return byCity

  const byRegion = detectStrictCityFromGeocodeText(joinTexts(place.subregion, place.region))
  const municipality = extractIndependentMunicipalityFromGeocodedPlace(place)
  // An independent town in the city field ends the search, unless the region fields name a strict
  // city. Without this, a district name that the town shares with a strict city would move the
  // place there.
  if (municipality && !byRegion && fold(municipality) === fold(place.city)) return null

  const candidates = strictCitiesWithDistrict(place.district)
  // A single candidate outranks the city from the region fields; without a candidate that city is
  // the answer.
  if (candidates.length <= 1) return candidates[0] ?? byRegion
  const surroundings = fold(joinTexts(place.city, place.subregion, place.region, place.name))
  // Cities can share a district name, so one of them has to appear in the other fields too. If
  // none does, the result is null rather than a guess.
  return candidates.find(city => surroundings.includes(fold(city))) ?? null
}

/** Whether a place's locality and district can belong to the city. The name "Ogólna" stands for an unknown one. */
export function pinMatchesStrictCity(city: string, localityName: unknown, district: unknown): boolean {
  const name = fold(localityName)
  const isUnknown = name === fold(UNKNOWN_LOCALITY)
  const isOfCity = isUnknown || name === fold(city) || isStrictCityDistrictName(city, name)
  // An empty locality passes this check, which leaves the decision to the district below.
  if (!isStrictCityName(city) || (name && !isOfCity)) return false
  // A district that merely repeats the city's name proves nothing without a locality, though
  // "Ogólna" is enough here.
  if (fold(district) === fold(city)) return name !== ''
  // A locality that is the city or one of its districts suffices, whatever the district says. An
  // empty or unknown one needs a district of the city.
  return isStrictCityDistrictName(city, district) || (name !== '' && !isUnknown)
}

/** Whether the geocoder knows the name as a town or village rather than only as a street. */
export function geocoderNamesStandaloneSettlement(place: GeocodedPlace, settlement: string): boolean {
  const name = fold(settlement)
  if (!name) return false
  const street = fold(place.street)
  // Once the city field has the name, the street alone decides: if it has the same name, the
  // result is false, and the list of known localities isn't asked.
  if (fold(place.city) === name) return street !== name
  if (fold(place.name) === name && street !== name) return true
  return street === name && isKnownStandaloneLocality(name)
}

/** The normalized hint up to the house number. */
const hintHead = (hint: string) => fold(hint.split(/\s+(?=\d)/, 1)[0])

/** Whether the name of a supposed town is only the street's. */
export function geocodeTokenMatchesStreet(token: string, place: GeocodedPlace, hint: string): boolean {
  const name = fold(token)
  if (!name) return false
  // In a village-style address the village stands where a street would, so the overlap checks
  // below would reject it. This exception has to come before them.
  if (isVillageStyleAddress(hint, token) && geocoderNamesStandaloneSettlement(place, token)) return false
  const street = fold(place.street)
  const head = hintHead(hint)
  if (street && street !== head && overlap(street, name)) return true
  // A head of one word isn't compared for overlap. `isLocalityName` has already rejected a name
  // equal to it.
  return /\s/.test(head) && overlap(head, name)
}

/** The town or village of a place; "Ogólna" if unknown. */
export function localityNameFromGeocodedPlace(
  place: GeocodedPlace,
  options: { streetHint?: string | null } = {},
): string {
  const hint = readText(options.streetHint)
  const village = extractVillageLocalityFromStreet(hint)
  if (isLikelyStandaloneVillage(village) && geocoderKnowsVillage(place, village)) return village

  const street = fold(place.street)
  const name = fold(place.name)
  const nameIsStreetLine = street !== '' && name !== '' && overlap(street, name)
  // The order is the order of preference, from the city to the region. A name that only repeats
  // the street line becomes empty, which `isLocalityName` rejects.
  const candidates = [place.city, nameIsStreetLine ? '' : place.name, place.subregion, place.region].map(readText)
  return candidates.find(text => isLocalityName(text, place, hint)) ?? UNKNOWN_LOCALITY
}

/**
 * The second case is a village that the geocoder files under a strict city: street and name both
 * repeat the village, and it is neither that city nor one of its districts.
 */
function geocoderKnowsVillage(place: GeocodedPlace, village: string): boolean {
  if (geocoderNamesStandaloneSettlement(place, village)) return true
  const city = detectStrictCityFromGeocodeText(place.city)
  const name = fold(village)
  return (
    city !== null &&
    fold(place.street) === name &&
    fold(place.name) === name &&
    !pinMatchesStrictCity(city, village, place.district)
  )
}

function isLocalityName(text: string, place: GeocodedPlace, hint: string): boolean {
  const name = fold(text)
  if (!name || hasAdministrativeWord(text) || readCountryCode(text)) return false
  const street = fold(place.street)
  if (name === hintHead(hint) || name === street) return false
  // Without a hint, only an exact match with the street, checked above, counts against the name.
  if (hint && geocodeTokenMatchesStreet(text, place, hint)) return false
  // A single word inside a strict city's county, where the geocoder gives a street, is a street or a neighbourhood.
  const isNeighbourhood =
    street !== '' &&
    !detectStrictCityFromGeocodeText(text) &&
    detectStrictCityFromGeocodeText(place.subregion) !== null &&
    !text.includes(' ')
  return !isNeighbourhood
}
