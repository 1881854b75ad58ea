/*
 * Converts between the forms in which a location is stored, shown and sent.
 * `getDraftLocationPresentation` is the centre: it puts a town into the district under
 * `REST_OF_COUNTRY_CITY`, and the repair, the service format, the Polish check and the address
 * line build on its result. Repair also looks at the pin, since a draft can name a strict city
 * while its pin lies in a satellite town. Nothing here changes the draft; callers get a patch or a
 * new object.
 */
import { readDecimal, readText } from '@/core/read'

import { tidyNumber } from '../numberReaders'
import { detectStrictCityFromCoordinates, satelliteTownOfAddress } from './circles'
import {
  COUNTRY_ISO_BY_LABEL_PL,
  COUNTRY_LABEL_PL_BY_NAME,
  countryLabelPlFromIso,
  DEFAULT_LOCALITY_COUNTRY,
  DEFAULT_LOCALITY_COUNTRY_CODE,
  isCoordinatesInPoland,
  isKnownCountryIso,
  localityCountryIso,
  normalizeLocalityCountryLabel,
  readCountryCode,
} from './countries'
import { type CountryFields } from './geocodedPlace'
import { formatLocationLabel, formatPublicAddress } from './locationLabels'
import {
  detectStrictCityFromGeocodeText,
  isStrictCityDistrictName,
  isStrictCityName,
  REST_OF_COUNTRY_CITY,
  SERVICE_DISTRICT,
  STRICT_CITY_DISTRICTS,
  UNKNOWN_LOCALITY,
} from './strictCities'
import { normalizeLocationMatch, readPosition } from './text'

/** Unvalidated location fields of a listing or a draft. */
export type LocationDraft = {
  city?: unknown
  district?: unknown
  localityCountry?: unknown
  localityCountryCode?: unknown
  street?: unknown
  lat?: unknown
  lng?: unknown
  /**
   * Hidden only by false or 0, also as texts; a missing value counts as exact.
   */
  isExactLocation?: unknown
}

export type LocationPatch = { city: string; district: string } & CountryFields

export type DraftLocationPresentation = {
  /** A strict city, `REST_OF_COUNTRY_CITY`, or empty. */
  city: string
  /** Under `REST_OF_COUNTRY_CITY` the town, or "Ogólna". */
  district: string
  countryLabelPl: string
  countryIso: string
  locationText: string
}

/** Normalizes stored locations, some of which have a town as the city, or a country code as the district. */
export function getDraftLocationPresentation(draft: LocationDraft): DraftLocationPresentation {
  let city = readText(draft.city)
  let district = readText(draft.district)
  let countryLabelPl = normalizeLocalityCountryLabel(draft.localityCountry)
  let countryIso = localityCountryIso(draft.localityCountryCode, countryLabelPl)

  // `REST_OF_COUNTRY_CITY` has to pass `isStrictCityName` too. If it counted as a town, it would
  // overwrite the real town in the district below.
  const isTown = city !== '' && !isStrictCityName(city)
  if ((isTown || city === REST_OF_COUNTRY_CITY) && isKnownCountryIso(district)) {
    const districtIso = readCountryCode(district)
    // Beside a town, the code in the district wins over the stored one: Berlin with "de" gives DE.
    // Under `REST_OF_COUNTRY_CITY` the stored code wins, and the district's fills a gap.
    countryIso = isTown ? districtIso : readCountryCode(draft.localityCountryCode) || districtIso
    countryLabelPl = countryLabelPlFromIso(countryIso)
    // Emptied so that the code isn't shown as a town; "Ogólna" takes its place below if no town
    // does.
    district = ''
  }
  if (isTown) {
    // Must run before the city is overwritten. The old district, such as the service's
    // placeholder, is dropped.
    district = city
    city = REST_OF_COUNTRY_CITY
  }
  if (city === REST_OF_COUNTRY_CITY) district ||= UNKNOWN_LOCALITY

  const locationText = formatLocationLabel(city, district, DEFAULT_LOCALITY_COUNTRY, countryLabelPl)
  return { city, district, countryLabelPl, countryIso, locationText }
}

/**
 * The next step towards the draft's canonical form; null if it has that. A wrong district takes two steps: it is
 * emptied, then chosen.
 */
export function getLocationDraftRepairPatch(
  draft: LocationDraft,
  pin?: { lat?: unknown; lng?: unknown } | null,
): LocationPatch | null {
  // Goes first because it depends on the pin, which the normalization below doesn't see.
  const town = satelliteTownMissedByDraft(draft, pin)
  const localityCountry = normalizeLocalityCountryLabel(draft.localityCountry)
  if (town) {
    const localityCountryCode = DEFAULT_LOCALITY_COUNTRY_CODE
    return { city: REST_OF_COUNTRY_CITY, district: town, localityCountry, localityCountryCode }
  }

  const shown = getDraftLocationPresentation(draft)
  const patch: LocationPatch = {
    city: shown.city,
    district: shown.district,
    localityCountry: shown.countryLabelPl,
    localityCountryCode: shown.countryIso,
  }
  // Defaults are filled in before the comparison, so a draft that merely lacks a country isn't
  // patched for it.
  const localityCountryCode = readText(draft.localityCountryCode).toUpperCase() || DEFAULT_LOCALITY_COUNTRY_CODE
  if (locationDraftPatchHasChanges({ ...draft, localityCountry, localityCountryCode }, patch)) return patch

  const districts = STRICT_CITY_DISTRICTS[shown.city]
  // A city without a list of districts, or with an empty one, has nothing left to repair.
  if (!districts?.[0] || districts.includes(shown.district)) return null
  // Each call gives one step, so the patch has to be applied before the next call. Warszawa with
  // "Centrum" first gets an empty district, then "Bemowo", and after that null.
  return { ...patch, district: shown.district ? '' : districts[0] }
}

function satelliteTownMissedByDraft(
  draft: LocationDraft,
  pin: { lat?: unknown; lng?: unknown } | null | undefined,
): string | null {
  const position = readPosition(pin?.lat, pin?.lng)
  const isPolish =
    localityCountryIso(draft.localityCountryCode, draft.localityCountry) === DEFAULT_LOCALITY_COUNTRY_CODE
  if (!position || !isPolish) return null
  const { lat, lng } = position
  const town = satelliteTownOfAddress(lat, lng, draft.city, draft.district)
  if (!town) return null

  const nearestCity = detectStrictCityFromCoordinates(lat, lng)
  // The draft names the very city whose area holds the pin, so the satellite town replaces it,
  // whatever the district.
  if (nearestCity && detectStrictCityFromGeocodeText(draft.city) === nearestCity) return town
  const district = readText(draft.district)
  // Under `REST_OF_COUNTRY_CITY` a district that names some other town is kept. Only an empty or
  // unknown one, or a district of the strict city at the pin, gives way.
  const namesNoTown =
    district === '' ||
    district === UNKNOWN_LOCALITY ||
    (nearestCity !== null && isStrictCityDistrictName(nearestCity, district))
  // The last condition keeps the repair from repeating itself when the town shares its name with a
  // district of the strict city: the draft already has it, and the same patch would come back.
  const isMissed =
    readText(draft.city) === REST_OF_COUNTRY_CITY &&
    namesNoTown &&
    normalizeLocationMatch(district) !== normalizeLocationMatch(town)
  return isMissed ? town : null
}

/**
 * Compares only the patch's own keys, as `readText` reads them, so differences in other draft
 * fields don't count.
 */
export const locationDraftPatchHasChanges = (draft: LocationDraft, patch: Partial<LocationPatch>): boolean =>
  (Object.keys(patch) as (keyof LocationPatch)[]).some(key => readText(patch[key]) !== readText(draft[key]))

/** The location as the service stores it, with a town as the city. */
export function normalizeOfferLocationForApi(location: LocationDraft | null | undefined): LocationPatch {
  const { city, district, countryLabelPl, countryIso } = getDraftLocationPresentation(location ?? {})
  const country = { localityCountry: countryLabelPl, localityCountryCode: countryIso }
  // The reverse of what `getDraftLocationPresentation` does on reading: Sitaniec goes back to
  // being the city, with the placeholder as its district. "Ogólna" is no town and stays where it
  // is.
  if (city === REST_OF_COUNTRY_CITY && district !== UNKNOWN_LOCALITY) {
    return { city: district, district: SERVICE_DISTRICT, ...country }
  }
  return { city, district: district || SERVICE_DISTRICT, ...country }
}

/**
 * Takes the evidence in order: pin, code, country name, then the normalized draft. No draft at all
 * counts as Polish.
 */
export function isPolandLocationDraft(draft: LocationDraft | null | undefined): boolean {
  if (!draft) return true
  const pin = readPosition(draft.lat, draft.lng)
  // A pin abroad settles the matter, but one inside Poland doesn't, because the fields below can
  // still name another country.
  if (pin && !isCoordinatesInPoland(pin.lat, pin.lng)) return false
  const iso = readCountryCode(draft.localityCountryCode)
  if (iso && iso !== DEFAULT_LOCALITY_COUNTRY_CODE) return false

  const country = readText(draft.localityCountry)
  // "Polska" isn't final either: with no code stored, a country code in the district can still
  // make the draft foreign.
  if (country && country.toLowerCase() !== 'polska') return namesPoland(country)
  return getDraftLocationPresentation(draft).countryIso === DEFAULT_LOCALITY_COUNTRY_CODE
}

/**
 * The caller has already dealt with "Polska", so any label from the table means another country
 * here. What remains is a code such as "pl" or a foreign name such as "Poland".
 */
const namesPoland = (country: string) =>
  !COUNTRY_ISO_BY_LABEL_PL.has(country) &&
  (readCountryCode(country) === DEFAULT_LOCALITY_COUNTRY_CODE ||
    COUNTRY_LABEL_PL_BY_NAME.get(country.toLowerCase()) === DEFAULT_LOCALITY_COUNTRY)

/** Accepts typed coordinates with decimal commas and spaces. 0, 0 means no pin. */
export function hasValidMapCoordinates(lat: unknown, lng: unknown): boolean {
  const latitude = readTypedNumber(lat)
  const longitude = readTypedNumber(lng)
  if (latitude === 0 && longitude === 0) return false
  // NaN fails both comparisons, so an unreadable value needs no check of its own.
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180
}

const readTypedNumber = (value: unknown) => readDecimal(tidyNumber(readText(value)))

/** The line under a listing's title: location and street. */
export function formatOfferLocationLine(offer: LocationDraft | null | undefined): string {
  // Differs from an empty offer, which would give "Polska".
  if (!offer) return ''
  const { city, district, countryLabelPl } = getDraftLocationPresentation(offer)
  return formatPublicAddress(city, district, offer.street, offer.isExactLocation, countryLabelPl)
}
