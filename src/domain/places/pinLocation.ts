import { readText } from '@/core/read'
import { type GeocodedPlace } from '@/platform/location'

import {
  detectStrictCityFromCoordinates,
  isPinWithinStrictCityEnvelope,
  isSatelliteMunicipality,
  satelliteTownOfAddress,
} from './circles'
import {
  type CountryFields,
  countryFieldsFromGeocodedPlace,
  detectStrictCityFromGeocodedPlace,
  extractIndependentMunicipalityFromGeocodedPlace,
  geocoderNamesStandaloneSettlement,
  geocodeTokenMatchesStreet,
  isIndependentTownName,
  localityNameFromGeocodedPlace,
  pinMatchesStrictCity,
} from './geocodedPlace'
import {
  detectStrictCityFromGeocodeText,
  isKnownStandaloneLocality,
  isStrictCityDistrictName,
  REST_OF_COUNTRY_CITY,
  UNKNOWN_LOCALITY,
} from './strictCities'
import { normalizeLocationMatch, readPosition } from './text'
import { extractVillageLocalityFromStreet, isStandaloneVillageAddress } from './villageAddress'

// Finds out where a pin lies from three sources that often disagree: the geocoder, the street line that the owner
// typed, and the pin's position.

export type PinLocation =
  | { mode: 'strict'; strictCity: string }
  | ({ mode: 'locality'; city: typeof REST_OF_COUNTRY_CITY; district: string } & CountryFields)

export type PinOptions = {
  /** The street line that the owner typed; by default the geocoder's street. */
  streetHint?: string | null
  lat?: number | null
  lng?: number | null
  /** The strict city that the draft already holds; it is kept while the pin lies in its circle. */
  anchorStrictCity?: string | null
}

/** The geocoder's result and the owner's street line. */
type LocationSources = { place: GeocodedPlace; hint: string }

const fold = normalizeLocationMatch

const strict = (strictCity: string): PinLocation => ({ mode: 'strict', strictCity })

const locality = (place: GeocodedPlace, district: string): PinLocation => ({
  mode: 'locality',
  city: REST_OF_COUNTRY_CITY,
  district,
  ...countryFieldsFromGeocodedPlace(place),
})

export function resolvePinLocationFromGeocodedPlace(place: GeocodedPlace, options: PinOptions = {}): PinLocation {
  const witnesses = { place, hint: readText(options.streetHint ?? place.street) }
  return resolveByPosition(witnesses, options) ?? resolveByTexts(witnesses)
}

/** Null without a pin, or if it is in no strict city's circle and no town is certain. */
function resolveByPosition({ place, hint }: LocationSources, options: PinOptions): PinLocation | null {
  const pin = readPosition(options.lat, options.lng)
  if (!pin) return null
  const { lat, lng } = pin
  const witnesses = { place, hint }
  const nearestCity = detectStrictCityFromCoordinates(lat, lng)
  const satellite = satelliteTownOfAddress(lat, lng, detectStrictCityFromGeocodedPlace(place), place.district)
  const municipality = extractIndependentMunicipalityFromGeocodedPlace(place)

  if (municipality && shouldTrustGeocoderMunicipalityOverCoords(municipality, witnesses, nearestCity, satellite)) {
    return locality(place, municipality)
  }
  if (satellite && nearestCity && shouldUseSatelliteOverGeocoder(satellite, witnesses, nearestCity)) {
    return locality(place, satellite)
  }

  const anchor = readText(options.anchorStrictCity)
  const city = isPinWithinStrictCityEnvelope(anchor, lat, lng) ? anchor : nearestCity
  if (!city) return null
  if (!satellite && coordStrictCityConfirmedByGeocoder(city, witnesses)) return strict(city)
  return resolveLocalityOutsideStrictEnvelope(city, witnesses, municipality) ?? strict(city)
}

function shouldTrustGeocoderMunicipalityOverCoords(
  municipality: string,
  witnesses: LocationSources,
  nearestCity: string | null,
  satellite: string | null,
): boolean {
  const { place } = witnesses
  if (satellite && fold(municipality) === fold(satellite)) return false
  if (!nearestCity) return true
  return !(
    fold(municipality) === fold(place.district) ||
    isMislabeledStreetAsCity(witnesses) ||
    geocoderConfirmsStrictCity(nearestCity, witnesses) ||
    pinMatchesStrictCity(nearestCity, municipality, place.district) ||
    detectStrictCityFromGeocodeText(place.subregion) === nearestCity ||
    detectStrictCityFromGeocodeText(place.region) === nearestCity
  )
}

function shouldUseSatelliteOverGeocoder(satellite: string, witnesses: LocationSources, nearestCity: string): boolean {
  const { place } = witnesses
  const municipality = extractIndependentMunicipalityFromGeocodedPlace(place)
  const namesAnotherTown = municipality !== null && fold(municipality) !== fold(satellite)
  if (namesAnotherTown || fold(place.city) === fold(satellite)) return false
  return (
    detectStrictCityFromGeocodeText(place.city) === nearestCity ||
    geocoderConfirmsStrictCity(nearestCity, witnesses) ||
    isStrictCityDistrictName(nearestCity, place.district)
  )
}

function coordStrictCityConfirmedByGeocoder(city: string, witnesses: LocationSources): boolean {
  const { place, hint } = witnesses
  if (detectStrictCityFromGeocodeText(place.city) === city) return true
  const regions = `${readText(place.subregion)} ${readText(place.region)}`
  if (detectStrictCityFromGeocodeText(regions) !== city) {
    const name = localityNameFromGeocodedPlace(place, { streetHint: hint })
    return pinMatchesStrictCity(city, name, place.district) || geocoderConfirmsStrictCity(city, witnesses)
  }
  const town = readText(place.city)
  return !(isIndependentTownName(town) && (isSatelliteMunicipality(town) || isKnownStandaloneLocality(town)))
}

function resolveLocalityOutsideStrictEnvelope(
  city: string,
  { place, hint }: LocationSources,
  municipality: string | null,
): PinLocation | null {
  if (municipality && !pinMatchesStrictCity(city, municipality, place.district)) {
    return fold(municipality) === fold(place.district) ? null : locality(place, municipality)
  }
  const name = localityNameFromGeocodedPlace(place, { streetHint: hint })
  const isElsewhere = name !== UNKNOWN_LOCALITY && !pinMatchesStrictCity(city, name, place.district)
  return isElsewhere ? locality(place, name) : null
}

function resolveByTexts(witnesses: LocationSources): PinLocation {
  const { place, hint } = witnesses
  const city = detectStrictCityFromGeocodedPlace(place)
  const village = extractVillageLocalityFromStreet(hint, city)
  if (shouldResolveAsStandaloneVillage(village, witnesses, city)) return locality(place, village)
  if (city && isMislabeledStreetAsCity(witnesses)) return strict(city)

  const name = localityNameFromGeocodedPlace(place, { streetHint: hint })
  const isStreet = geocodeTokenMatchesStreet(name, place, hint)
  if (city && (isStreet || pinMatchesStrictCity(city, name, place.district))) return strict(city)
  return locality(place, isStreet ? UNKNOWN_LOCALITY : name)
}

function shouldResolveAsStandaloneVillage(village: string, witnesses: LocationSources, city: string | null): boolean {
  const { place, hint } = witnesses
  if (!isStandaloneVillageAddress(hint, village)) return false
  if (geocoderNamesStandaloneSettlement(place, village)) return true

  const disagreesWithCity = (name: string) => city !== null && !pinMatchesStrictCity(city, name, place.district)
  const isStreet = fold(place.street) === fold(village)
  if (isStreet && isKnownStandaloneLocality(village) && disagreesWithCity(village)) return true
  if (city && geocoderConfirmsStrictCity(city, witnesses)) {
    if (isStreet) return false
    if (disagreesWithCity(village)) return true
  }
  if (isMislabeledStreetAsCity(witnesses)) return false
  const name = localityNameFromGeocodedPlace(place, { streetHint: hint })
  return fold(name) === fold(village) || disagreesWithCity(name)
}

/** Whether the geocoder returned the typed street as the city, too. */
function isMislabeledStreetAsCity({ place, hint }: LocationSources): boolean {
  const name = fold(extractVillageLocalityFromStreet(hint))
  return name !== '' && fold(place.city) === name && fold(place.street) === name
}

function geocoderConfirmsStrictCity(city: string, witnesses: LocationSources): boolean {
  const { place, hint } = witnesses
  const namedCity = detectStrictCityFromGeocodeText(place.city)
  if (namedCity !== city && !isStrictCityDistrictName(city, place.district)) return false

  const village = extractVillageLocalityFromStreet(hint)
  if (!village || fold(place.street) !== fold(village)) return true
  const villageMatches = pinMatchesStrictCity(city, village, place.district)
  if (namedCity !== city) return namedCity !== null || villageMatches

  const name = localityNameFromGeocodedPlace(place, { streetHint: hint })
  return (
    !isMislabeledStreetAsCity(witnesses) &&
    (villageMatches || !isKnownStandaloneLocality(village)) &&
    pinMatchesStrictCity(city, name, place.district)
  )
}
