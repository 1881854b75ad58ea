import { normalizeLocationMatch, type Position } from '@/domain/places'
import { type GeocodedPlace } from '@/platform/location'
import { findPlaces, findPositions } from '@/platform/location/offlineGeocoder'

// Fake towns and villages for tests of addresses. Towns share names of streets, one of them very long. Most villages
// are in none of the app's own lists.

const KM_OF_A_DEGREE = 111.2

/** Returns the position `north` and `east` km away. */
export const beside = ({ lat, lng }: Position, north: number, east: number): Position => ({
  lat: lat + north / KM_OF_A_DEGREE,
  lng: lng + east / KM_OF_A_DEGREE / Math.cos((lat * Math.PI) / 180),
})

export const kmBetween = (a: Position, b: Position) =>
  KM_OF_A_DEGREE * Math.hypot(a.lat - b.lat, (a.lng - b.lng) * Math.cos((a.lat * Math.PI) / 180))

/**
 * `streets` has the distance in km from the centre to the first house of each street. In some villages streets have no
 * name.
 */
type Town = Position & {
  name: string
  streets: Record<string, [north: number, east: number]>
  country?: { country: string; isoCountryCode: string }
}

const POLAND = { country: 'Polska', isoCountryCode: 'PL' }

const towns: Town[] = [
  {
    name: 'Warszawa',
    lat: 52.2297,
    lng: 21.0122,
    streets: { Klonowa: [-3, 1], Topolowa: [-2, 0.5], Jesionowa: [3, -4] },
  },
  { name: 'Radom', lat: 51.403, lng: 21.147, streets: { Klonowa: [1, 1], Jesionowa: [-1, 0.5] } },
  { name: 'Kraków', lat: 50.0614, lng: 19.9366, streets: { Klonowa: [2, -1], Bukowa: [-3, 1] } },
  { name: 'Zakopane', lat: 49.299, lng: 19.949, streets: { Klonowa: [0.8, 0.5], Bukowa: [-0.5, 0.4] } },
  { name: 'Smerek', lat: 49.17, lng: 22.44, streets: { Klonowa: [0.2, 0.1] } },
  { name: 'Wetlina', lat: 49.15, lng: 22.5, streets: { '': [0, 0.1] } },
  { name: 'Sitaniec', lat: 50.753, lng: 23.215, streets: { '': [0.1, 0.1] } },
  {
    name: 'Praha',
    lat: 50.08,
    lng: 14.42,
    streets: { Klonowa: [1, 0.5], Lipova: [-1, 1] },
    country: { country: 'Czechy', isoCountryCode: 'CZ' },
  },
]

/** Distance between neighbouring house numbers, in km. */
const STEP = 0.02
const lastNumber = (street: string) => (street === 'Topolowa' ? 400 : 40)

export type Home = Position & { town: string; country: string; street: string; number: number }

const houseIn = (town: Town, street: string, number: number): Home => ({
  ...beside(beside(town, ...town.streets[street]!), -STEP * number, 0),
  town: town.name,
  country: (town.country ?? POLAND).isoCountryCode,
  street,
  number,
})

const streets = towns.flatMap(town => Object.keys(town.streets).map(street => ({ town, street })))

/** Returns a home for every pair of numbers. */
export function someHome(index: number, number: number): Home {
  const { town, street } = streets[index % streets.length]!
  return houseIn(town, street, (number % lastNumber(street)) + 1)
}

/**
 * What a fake geocoder knows. `list` is the app's own offline geocoder. `guesses` knows all houses, but answers with a
 * house in another town if the town doesn't have the street.
 */
export type Knowledge = 'houses' | 'guesses' | 'streets' | 'towns' | 'list' | 'nothing'

const COUNTRY = { latitude: 52.07, longitude: 19.48 }
const toPosition = ({ lat, lng }: Position) => ({ latitude: lat, longitude: lng })

export function geocode(knows: Knowledge, query: string) {
  if (knows === 'nothing') return []
  if (knows === 'list') return findPositions(query)
  const text = normalizeLocationMatch(query)
  const placeOf = (name: string) => text.lastIndexOf(normalizeLocationMatch(name))
  const named = towns.filter(({ name }) => placeOf(name) >= 0).sort((a, b) => placeOf(b.name) - placeOf(a.name))
  const street = streets.find(({ street }) => street !== '' && placeOf(street) >= 0)?.street ?? ''
  const hasStreet = ({ streets }: Town) => street !== '' && street in streets
  const mayGuess = !named[0] || (knows === 'guesses' && !hasStreet(named[0]))
  const town = (mayGuess && towns.find(hasStreet)) || named[0]
  if (!town) return [COUNTRY]
  if (knows === 'towns') return [named[0] ? toPosition(town) : COUNTRY]
  if (!(street in town.streets)) return [toPosition(town)]
  const number = Number(/ (\d+)/.exec(query)?.[1] ?? NaN)
  const isKnown = (knows === 'houses' || knows === 'guesses') && number <= lastNumber(street)
  if (!street && !isKnown) return [toPosition(town)]
  if (isKnown) return [toPosition(houseIn(town, street, number))]
  return [toPosition(beside(houseIn(town, street, lastNumber(street) / 2), 0, 0.03))]
}

export function placesAt(
  knows: Knowledge,
  { latitude, longitude }: { latitude: number; longitude: number },
): GeocodedPlace[] {
  const listed = findPlaces({ latitude, longitude })
  const pin = { lat: latitude, lng: longitude }
  const town = towns
    .filter(town => kmBetween(town, pin) < (town.name === 'Warszawa' ? 15 : 3))
    .sort((a, b) => kmBetween(a, pin) - kmBetween(b, pin))[0]
  if (!town || knows === 'nothing' || knows === 'list') return listed
  const district = listed[0]?.city === town.name ? listed[0].district : null
  const place = { city: town.name, district, ...(town.country ?? POLAND) }
  if (knows === 'towns') return [place]
  const houses = Object.keys(town.streets).flatMap(street =>
    Array.from({ length: lastNumber(street) }, (_, index) => houseIn(town, street, index + 1)),
  )
  const [house] = houses.sort((a, b) => kmBetween(a, pin) - kmBetween(b, pin))
  if (!house || kmBetween(house, pin) > 0.3) return [place]
  if (!house.street) return [{ ...place, name: `${town.name} ${house.number}` }]
  return [{ ...place, street: house.street, streetNumber: knows === 'streets' ? null : String(house.number) }]
}
