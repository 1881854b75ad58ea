import { type Town, towns } from './gazetteer'
import { STREETS } from './streets'
import { type GeocodedPlace, type Position } from './types'

// Finds places by our own lists, where the device has no geocoder.

type Named = { name: string }

/** A house with a known position. */
type House = Position & { number: number; street: string; district: string }

/** Removes case, diacritics and punctuation. The blank at both ends allows a search for whole names. */
const fold = (text: string) =>
  ` ${text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/ł/g, 'l')
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean)
    .join(' ')} `

const housesOf = ({ name }: Named): House[] =>
  Object.entries(STREETS[name] ?? {}).flatMap(([district, rows]) =>
    rows.split(/,\s+/).flatMap(row => {
      const [, street = '', places = ''] = /^(.*[^\d\s.]\S*) (.+)$/.exec(row) ?? []
      return [...places.matchAll(/(\S+) (\S+) (\S+)/g)].map(([, number, latitude, longitude]) => ({
        district,
        street,
        number: Number(number),
        latitude: Number(latitude),
        longitude: Number(longitude),
      }))
    }),
  )

/** Returns the town that a text names. The last match counts: streets before it may be named after other towns. */
export function townNamedIn(query: string): Town | undefined {
  const text = fold(query)
  const place = ({ name }: Named) => text.lastIndexOf(fold(name))
  return towns.filter(town => place(town) >= 0).sort((a, b) => place(b) - place(a))[0]
}

/** Returns the point of an address: on its street if that is known, else the centre of its district or town. */
export function findPositions(query: string): Position[] {
  const text = fold(query)
  const isNamed = ({ name }: Named) => text.includes(fold(name))
  const town = townNamedIn(query) ?? towns.find(({ districts }) => districts.some(isNamed))
  const found = town && (houseNamedIn(text, town) ?? town.districts.find(isNamed) ?? town)
  return found ? [{ latitude: found.latitude, longitude: found.longitude }] : []
}

function houseNamedIn(text: string, town: Town): Position | undefined {
  const named = housesOf(town).filter(({ street }) => text.includes(fold(street)))
  const [street] = named.map(house => house.street).sort((a, b) => b.length - a.length)
  if (street === undefined) return undefined
  const houses = named.filter(house => house.street === street).sort((a, b) => a.number - b.number)
  const [, number] = /^(\d+)/.exec(text.slice(text.indexOf(fold(street)) + fold(street).length)) ?? []
  return number ? placeOnStreet(houses, Number(number)) : middleOf(houses)
}

/** Up to this many numbers before the first known house, or after the last, a house gets the position of that one. */
const CLOSE = 20

/** Never the position of a known house, so that callers can tell whether more than the street is known. */
function middleOf(houses: House[]): Position | undefined {
  const [first, last] = [houses[0]!, houses.at(-1)!]
  if (first === last) return { latitude: first.latitude + 0.001, longitude: first.longitude }
  return placeOnStreet(houses, (first.number + last.number) / 2)
}

/** Interpolates between the two known houses around the number. */
function placeOnStreet(houses: House[], number: number): Position | undefined {
  const after = houses.find(house => house.number >= number)
  const before = houses.findLast(house => house.number < number)
  if (!before || !after) {
    const end = before ?? after
    return end && Math.abs(end.number - number) <= CLOSE ? end : middleOf(houses)
  }
  const share = (number - before.number) / (after.number - before.number)
  const between = (a: number, b: number) => a + share * (b - a)
  return {
    latitude: between(before.latitude, after.latitude),
    longitude: between(before.longitude, after.longitude),
  }
}

function distanceKm(a: Position, b: Position) {
  const north = (a.latitude - b.latitude) * 111.2
  const east = (a.longitude - b.longitude) * 111.2 * Math.cos((a.latitude * Math.PI) / 180)
  return Math.hypot(north, east)
}

/** A known house decides on the district of its neighbours, because the borders of districts are irregular. */
const HOUSE_REACH_KM = 0.5

/** The centres of towns or their districts, and the known houses. */
const spots = towns.flatMap(town => [
  ...(town.districts.length > 0 ? town.districts : [town]).map(at => ({
    town,
    at,
    district: at.name,
    reach: Infinity,
  })),
  ...housesOf(town).map(at => ({ town, at, district: at.district, reach: HOUSE_REACH_KM })),
])

/** Some districts lie outside the circle of their town. This close to their centre, they count nevertheless. */
const DISTRICT_REACH_KM = 2

/** Up to this distance, the nearest town decides on province and country. */
const COUNTRY_REACH_KM = 150

export function findPlaces(position: Position): GeocodedPlace[] {
  const byDistance = spots
    .map(spot => ({ ...spot, distance: distanceKm(position, spot.at) }))
    .filter(({ distance, reach }) => distance <= reach)
    .sort((a, b) => a.distance - b.distance)
  const inTown = byDistance.find(
    ({ town, distance }) => distance <= DISTRICT_REACH_KM || distanceKm(position, town) <= town.radiusKm,
  )
  const nearest = inTown ?? byDistance.find(({ distance }) => distance <= COUNTRY_REACH_KM)
  if (!nearest) return []
  const { region, country, isoCountryCode } = nearest.town
  return [
    {
      city: inTown?.town.name ?? null,
      district: inTown?.town.districts.length ? inTown.district : null,
      region,
      country,
      isoCountryCode,
    },
  ]
}
