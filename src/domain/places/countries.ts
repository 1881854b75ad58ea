/*
 * Decides which country a listing belongs to, from a pin, a code, a label and a city that may be
 * missing or disagree. One table of countries feeds the maps that lead from an English name to the
 * Polish label and from there to the code. `offerListingCountryIso` asks the pin first, then the
 * stored code, the label and the city, while `localityCountryIso` has only code and label to go
 * by. Poland is also the default, so after the pin, signs of another country are tried before "PL"
 * is accepted.
 */
import { countryNameInPolish } from '@/core/countryNames'
import { readText } from '@/core/read'

import { detectStrictCityFromGeocodeText } from './strictCities'
import { normalizeLocationMatch, readPosition } from './text'

/**
 * Label and code must match the row for Poland in the table below, because lookups by label have
 * to arrive at the same code.
 */
export const DEFAULT_LOCALITY_COUNTRY = 'Polska'
export const DEFAULT_LOCALITY_COUNTRY_CODE = 'PL'

/**
 * With null as its code, a country is only translated from English: its label leads to no code,
 * and `isKnownCountryIso` doesn't know it.
 */
type Country = [label: string, iso: string | null, ...englishNames: string[]]

const COUNTRIES: readonly Country[] = [
  ['Polska', 'PL', 'poland'],
  ['Ukraina', 'UA', 'ukraine'],
  ['Niemcy', 'DE', 'germany'],
  ['Czechy', 'CZ', 'czechia', 'czech republic'],
  ['Słowacja', 'SK', 'slovakia'],
  ['Białoruś', 'BY', 'belarus'],
  ['Litwa', 'LT', 'lithuania'],
  ['Rosja', null, 'russia'],
  ['Austria', null, 'austria'],
  ['Węgry', null, 'hungary'],
  ['Rumunia', null, 'romania'],
  ['Mołdawia', null, 'moldova'],
  ['Stany Zjednoczone', 'US', 'united states', 'united states of america', 'usa'],
  ['Australia', 'AU', 'australia'],
  ['Wielka Brytania', 'GB', 'united kingdom', 'great britain', 'england'],
  ['Kanada', 'CA', 'canada'],
  ['Francja', 'FR', 'france'],
  ['Hiszpania', 'ES', 'spain'],
  ['Włochy', 'IT', 'italy'],
  ['Holandia', 'NL', 'netherlands'],
  ['Belgia', 'BE', 'belgium'],
  ['Szwajcaria', 'CH', 'switzerland'],
  ['Szwecja', 'SE', 'sweden'],
  ['Norwegia', 'NO', 'norway'],
  ['Dania', 'DK', 'denmark'],
  ['Irlandia', 'IE', 'ireland'],
  ['Portugalia', 'PT', 'portugal'],
  ['Grecja', 'GR', 'greece'],
  ['Turcja', 'TR', 'turkey'],
  ['Japonia', 'JP', 'japan'],
  ['Chiny', 'CN', 'china'],
  ['Indie', 'IN', 'india'],
  ['Brazylia', 'BR', 'brazil'],
  ['Meksyk', 'MX', 'mexico'],
  ['Nowa Zelandia', 'NZ', 'new zealand'],
  ['Singapur', 'SG', 'singapore'],
]

/** By the English name in lower case. */
export const COUNTRY_LABEL_PL_BY_NAME: ReadonlyMap<string, string> = new Map(
  COUNTRIES.flatMap(([label, , ...englishNames]) => englishNames.map(name => [name, label] as const)),
)

/**
 * The key is the exact label, including upper case and Polish letters.
 */
export const COUNTRY_ISO_BY_LABEL_PL: ReadonlyMap<string, string> = new Map(
  COUNTRIES.flatMap(([label, iso]) => (iso ? [[label, iso] as const] : [])),
)

const knownIsos = new Set(COUNTRY_ISO_BY_LABEL_PL.values())

type Box = { latMin: number; latMax: number; lngMin: number; lngMax: number }

const POLAND_BOX: Box = { latMin: 49, latMax: 54.95, lngMin: 14.05, lngMax: 24.25 }

// The boxes overlap: the first one that contains a point wins.
const NEIGHBOR_COUNTRY_BOXES: readonly (Box & { iso: string })[] = [
  { iso: 'DE', latMin: 47.2, latMax: 55.2, lngMin: 5.8, lngMax: 15.1 },
  { iso: 'CZ', latMin: 48.5, latMax: 51.1, lngMin: 12, lngMax: 18.9 },
  { iso: 'SK', latMin: 47.7, latMax: 49.6, lngMin: 16.8, lngMax: 22.6 },
  { iso: 'UA', latMin: 44.3, latMax: 52.4, lngMin: 22.1, lngMax: 40.2 },
  { iso: 'BY', latMin: 51.2, latMax: 56.2, lngMin: 23, lngMax: 32.8 },
  { iso: 'LT', latMin: 53.8, latMax: 56.5, lngMin: 20.9, lngMax: 26.9 },
  { iso: 'AT', latMin: 46.3, latMax: 49.1, lngMin: 9.5, lngMax: 17.2 },
]

/** By the normalized name without spaces. */
const FOREIGN_CITY_COUNTRY_ISO = new Map(
  Object.entries({
    DE: ['berlin', 'hamburg', 'munchen', 'muenchen', 'frankfurt', 'koln', 'cologne', 'dresden'],
    AT: ['wien', 'vienna'],
    CZ: ['praha', 'prague'],
    SK: ['bratislava'],
    UA: ['kyiv', 'kiev', 'lviv'],
    GB: ['london'],
    FR: ['paris'],
    NL: ['amsterdam'],
    BE: ['brussels', 'bruxelles'],
    IT: ['rome', 'roma'],
    ES: ['madrid'],
    PT: ['lisbon', 'lisboa'],
    US: ['newyork', 'losangeles'],
  }).flatMap(([iso, cities]) => cities.map(city => [city, iso] as const)),
)

const TWO_LETTERS = /^[A-Z]{2}$/

/** The two-letter code in upper case; empty if the value is none. */
export function readCountryCode(value: unknown): string {
  const code = readText(value).toUpperCase()
  // Checks only the form: "de" becomes "DE" and "POL" becomes empty, but "xx" passes as "XX".
  return TWO_LETTERS.test(code) ? code : ''
}

/**
 * Points on the edge count as inside.
 */
const holds = (box: Box, lat: number, lng: number) =>
  lat >= box.latMin && lat <= box.latMax && lng >= box.lngMin && lng <= box.lngMax

export const isCoordinatesInPoland = (lat: number, lng: number): boolean => holds(POLAND_BOX, lat, lng)

/**
 * Null outside these boxes, as for a pin in London, so that the caller goes on to the other facts.
 */
const inferCountryIsoFromCoordinates = (lat: number, lng: number): string | null =>
  NEIGHBOR_COUNTRY_BOXES.find(box => holds(box, lat, lng))?.iso ?? null

/**
 * Strict cities come first and mean Poland. For the others, spaces are removed to fit the keys:
 * "New York" is looked up as "newyork".
 */
function inferCountryIsoFromCityName(name: unknown): string | null {
  if (detectStrictCityFromGeocodeText(name)) return DEFAULT_LOCALITY_COUNTRY_CODE
  return FOREIGN_CITY_COUNTRY_ISO.get(normalizeLocationMatch(name).replace(/\s/g, '')) ?? null
}

export const isKnownCountryIso = (code: unknown): boolean => knownIsos.has(readCountryCode(code))

/** The country's Polish name; the code itself if the country is unknown, and empty if it is no code. */
export const countryLabelPlFromIso = (code: unknown): string => countryNameInPolish(readCountryCode(code))

/**
 * A code becomes the Polish name, any other text stays as it is, and a missing label becomes
 * "Polska".
 */
export const normalizeLocalityCountryLabel = (label: unknown): string =>
  countryLabelPlFromIso(label) || readText(label) || DEFAULT_LOCALITY_COUNTRY

/**
 * Goes through both maps: "Germany" leads to "Niemcy" and then to "DE". Undefined if either step
 * finds nothing.
 */
const isoOfEnglishName = (name: string) =>
  COUNTRY_ISO_BY_LABEL_PL.get(COUNTRY_LABEL_PL_BY_NAME.get(name.toLowerCase()) ?? '')

/**
 * False for a missing code as well as for "PL", so callers can go on to the next fact in both
 * cases.
 */
const isForeign = (iso: string | undefined): iso is string => Boolean(iso) && iso !== DEFAULT_LOCALITY_COUNTRY_CODE

/** The label of another country overrides the code "PL", which is often only a default, but no other code. */
export function localityCountryIso(code: unknown, countryLabel: unknown): string {
  const iso = readCountryCode(code)
  if (isForeign(iso)) return iso
  const label = readText(countryLabel)
  const byLabel = COUNTRY_ISO_BY_LABEL_PL.get(label)
  // The code is "PL" here. The label "Niemcy" turns it into "DE", but an English label isn't
  // looked up and leaves "PL".
  if (iso) return byLabel ?? iso
  // Without a code, English names count, too.
  return byLabel ?? isoOfEnglishName(label) ?? DEFAULT_LOCALITY_COUNTRY_CODE
}

/**
 * Raw values: each field goes through a reader or a normalizer before it is used.
 */
type ListingPlace = {
  city?: unknown
  localityCountry?: unknown
  localityCountryCode?: unknown
  lat?: unknown
  lng?: unknown
}

/** The country code of a listing; empty if its pin is abroad and nothing names the country. */
export function offerListingCountryIso(offer: ListingPlace): string {
  const iso = readCountryCode(offer.localityCountryCode)
  const pin = readPosition(offer.lat, offer.lng)
  // The pin beats the stored code: with "PL" and a pin in Berlin at 52.5, 13.4, the result is
  // "DE".
  const byPin = pin && countryOfPin(pin.lat, pin.lng, iso)
  if (byPin) return byPin
  // Reached only without a pin or with one outside all boxes, so a stored "US" stands for a pin in
  // New York.
  if (isForeign(iso)) return iso

  const label = normalizeLocalityCountryLabel(offer.localityCountry)
  const byLabel = COUNTRY_ISO_BY_LABEL_PL.get(label)
  // "Polska" isn't accepted yet, because it may be just the default for a missing label. The city
  // Berlin can still lead to "DE".
  if (isForeign(byLabel)) return byLabel
  const byEnglishName = isoOfEnglishName(label)
  if (isForeign(byEnglishName)) return byEnglishName

  const byCity = inferCountryIsoFromCityName(offer.city)
  if (byCity) return byCity
  return iso || byLabel || (pin ? '' : DEFAULT_LOCALITY_COUNTRY_CODE)
}

/** The boxes reach far into neighbouring countries: a stored foreign code wins if its own box contains the pin, too. */
function countryOfPin(lat: number, lng: number, storedIso: string): string | null {
  // A pin at 50.1, 14.4 lies in the boxes of Poland, DE and CZ. A stored "CZ" is kept only because
  // this test comes before the one for Poland.
  const confirmsStored =
    isForeign(storedIso) && NEIGHBOR_COUNTRY_BOXES.some(box => box.iso === storedIso && holds(box, lat, lng))
  if (confirmsStored) return storedIso
  return isCoordinatesInPoland(lat, lng) ? DEFAULT_LOCALITY_COUNTRY_CODE : inferCountryIsoFromCoordinates(lat, lng)
}

export function offerMatchesCityFilter(offer: ListingPlace, city: unknown): boolean {
  const wanted = normalizeLocationMatch(city)
  // An empty filter lets every listing through; otherwise the whole normalized name has to match,
  // not just a part.
  return wanted === '' || normalizeLocationMatch(offer.city) === wanted
}
