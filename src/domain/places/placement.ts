import { haversineKm } from './circles'
import { type LocationPatch } from './locationDraft'
import { stripHouseNumber } from './streetAddress'
import { REST_OF_COUNTRY_CITY, UNKNOWN_LOCALITY } from './strictCities'
import { namesPlace, type Position } from './text'
import { preserveVillageStreetHint } from './villageAddress'

// A listing's place comes from several sides: the owner moves the pin, picks a district, types an address; the device
// and the geocoder add what they know. On the way out the address is looked up, unless the pin stands for it. A house
// that is found takes the pin. If none is, a pin set by hand stays and counts as right, and any other is asked about.

/** How a listing came to its place. */
export type Placement = {
  /** A device that knows only roughly where it is leaves the pin to the app. */
  pinBy: 'hand' | 'device' | 'app'
  /** The street line for which the pin stands; empty for none. */
  pinFor: string
  /** Then a search in the same town moves the pin, but not the names. */
  isDistrictPicked: boolean
}

export const noPlacement: Placement = { pinBy: 'app', pinFor: '', isDistrictPicked: false }

/** What the geocoder found for an address. */
export type FoundAddress = {
  pin: Position
  where: LocationPatch
  /** As the geocoder writes it. */
  street: string
  /** Otherwise the pin stands only in the middle of the street, town or district. */
  isHouse: boolean
}

type Place = Placement & LocationPatch & { street: string; lat: number | null; lng: number | null }

/** In km. So near, a pin that was set at the house is better than what a geocoder knows of its address. */
const NEAR = 0.3
/** In km. Of a hidden address, people see only the surroundings. */
const NEAR_HIDDEN = 2

/** The middle of a street is all that a geocoder can find then, and streets are long. */
const hasNoNumber = (street: string) => stripHouseNumber(street) === street

const kmFrom = ({ lat, lng }: Place, pin: Position) =>
  lat === null || lng === null ? Infinity : haversineKm(lat, lng, pin.lat, pin.lng)

/** The name by which people know the place; empty for one that has none. */
export function townOf({ city, district }: Pick<LocationPatch, 'city' | 'district'>): string {
  const name = city === REST_OF_COUNTRY_CITY ? district : city
  return name === UNKNOWN_LOCALITY ? '' : name
}

/** Whether the pin stands where the home is, as far as the owner has said. */
export const isPinRight = ({ pinBy, pinFor, street }: Placement & { street: string }): boolean =>
  pinBy === 'hand' || (pinFor !== '' && pinFor === street.trim())

/**
 * The street line when the pin was moved by hand: as the geocoder has `found` it there. It may know only the street, or the
 * next house. So whoever looks for the house by hand, because the address wasn't found, keeps the number.
 */
export function lineAfterMove(typed: string, found: string, isOpen: boolean): string {
  const line = preserveVillageStreetHint(typed, found)
  const isSameStreet = namesPlace(typed, stripHouseNumber(line))
  return isSameStreet && (isOpen || hasNoNumber(line)) ? typed : line
}

type Device = {
  /** Otherwise it knows only roughly where it is. */
  isExact: boolean
  isAsked: boolean
  /** The typed address names another town. */
  isElsewhere: boolean
}

/**
 * The street line of a place that the device has found, where it has `given` one, and for what the pin stands. Whoever has
 * asked for it means the address typed before as well, unless the device is in another street or town.
 */
export function takeDevice(typed: string, given: string, { isExact, isAsked, isElsewhere }: Device) {
  const isOtherStreet = given !== '' && !namesPlace(typed, stripHouseNumber(given))
  const isMeant = typed !== '' && isAsked && isExact && !isElsewhere && !isOtherStreet
  const keepsTyped = isMeant || given === '' || (typed !== '' && !isAsked)
  const pinBy: Placement['pinBy'] = isExact ? 'device' : 'app'
  return { ...noPlacement, pinBy, pinFor: isMeant ? typed : given, street: keepsTyped ? typed : given }
}

/** What changes about a place when its address has been looked up, because the owner searched for it or goes on. */
export function takeFoundAddress(place: Place, found: FoundAddress, isAsked: boolean): Partial<Place> {
  const { pin, where, street, isHouse } = found
  const { pinBy, isDistrictPicked } = place
  const typed = place.street.trim()
  const km = kmFrom(place, pin)
  const hasPin = km < Infinity
  const town = townOf(where)
  const isHere = town !== '' && town === townOf(place)
  const isNamed = namesPlace(typed, town)

  if (!isHouse) {
    const isWanted = isNamed && !isHere && (isAsked || pinBy !== 'hand')
    return isWanted || (!hasPin && isHere) ? { ...pin, ...where, ...noPlacement } : {}
  }
  if (hasPin && !isHere && !isNamed && !isAsked) return {}
  const isBetter = km < NEAR || (pinBy === 'hand' && isHere && hasNoNumber(typed))
  if (pinBy !== 'app' && isBetter) return { pinFor: typed }
  const names = isDistrictPicked && isHere ? {} : { ...where, isDistrictPicked: false }
  return { ...pin, ...names, pinBy: 'app', street, pinFor: street }
}

/** Whether a pin that counts as right stands elsewhere than its address. */
export function isPinFarFrom(found: FoundAddress, place: Place & { isExactLocation: boolean }): boolean {
  const town = townOf(found.where)
  const isInOtherTown = namesPlace(place.street, town) && town !== townOf(place)
  const reach = place.isExactLocation ? NEAR : NEAR_HIDDEN
  const isHouseFar = found.isHouse && !hasNoNumber(place.street) && kmFrom(place, found.pin) > reach
  return isInOtherTown || isHouseFar
}
