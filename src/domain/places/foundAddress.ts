import { type LocationPatch } from './locationDraft'
import { type ListedTown, TOUCH } from './pinChanges'
import {
  addressOf,
  isPinForAddress,
  isPinRight,
  isSameStreet,
  kmFrom,
  noPlacement,
  type Place,
  replaceAddress,
  settleAddress,
  townOf,
} from './placement'
import { hasHouseNumber } from './streetAddress'
import { type Position } from './text'

// When the owner continues, the address is geocoded, unless the pin was set for it. A house that is found moves the
// pin. Otherwise a pin placed by hand counts as right, and for any other the owner gets a warning.

/** In km. A pin set this close to the house is better than the geocoder's position. */
const NEAR = 0.3
/** In km, for hidden addresses, because buyers see only their surroundings. */
const NEAR_HIDDEN = 2
/** In km from the centre of a town whose size is unknown. */
const TOWN_REACH = 5

/** What the geocoder found for an address. */
export type FoundAddress = {
  /** The address that was looked up. */
  address: string
  pin: Position
  where: LocationPatch
  /** The address itself names the town that was found. */
  isNamed: boolean
  /** The geocoder's version of the address. */
  line: string
  /** If false, the pin is only the centre of the street, town or district. */
  isHouse: boolean
}

/** `isAsked`: the owner searched for the address. Otherwise it was looked up when the owner continued. */
export function applyGeocodedAddress(place: Place, found: FoundAddress, isAsked: boolean): Partial<Place> {
  const { address, pin, where, line, isHouse, isNamed } = found
  const { pinBy, pinFor, pinSetAt, isDistrictPicked } = place
  if (addressOf(place) !== address || (isPinForAddress(place) && !isAsked)) return {}
  const km = kmFrom(place, pin)
  const hasPin = km < Infinity
  const town = townOf(where)
  const isHere = town !== '' && town === townOf(place)

  if (!isHouse) {
    const isWanted = isNamed && !isHere && (isAsked || pinBy !== 'hand')
    return isWanted || (!hasPin && isHere) ? { ...pin, ...where, ...noPlacement } : {}
  }
  if (hasPin && !isHere && !isNamed && !isAsked) return {}
  // Without a house number, geocoders return the centre of the street, and streets are long.
  const isInStreet = isHere && !hasHouseNumber(address) && (pinBy === 'hand' || isSameStreet(pinFor, address))
  const isNear = pinBy === 'app' ? pinSetAt !== null && km < TOUCH : km < NEAR
  if (isNear || isInStreet) return settleAddress({ ...place, pinFor: address })
  const names = isDistrictPicked && isHere ? { isDistrictPicked } : where
  return replaceAddress(place, { ...pin, ...noPlacement, ...names, pinFor: line }, line)
}

type AddressFacts = {
  found: FoundAddress | null
  /** The town that the address names, and the one around the pin, if our list has them. */
  named?: ListedTown
  around?: ListedTown
}

/** Whether a pin that counts as right is far from its address. */
export function isPinFar(place: Place, { found, named, around }: AddressFacts): boolean {
  const address = addressOf(place)
  if (!isPinRight(place)) return false
  // Addresses often name the town of the post office, so an unlisted village may belong to the named town.
  if (named && around && around.name !== named.name) return true
  if (found?.isHouse && hasHouseNumber(address))
    return kmFrom(place, found.pin) > (place.isExactLocation ? NEAR : NEAR_HIDDEN)
  if (named) return kmFrom(place, { lat: named.latitude, lng: named.longitude }) > named.radiusKm
  return found !== null && found.isNamed && kmFrom(place, found.pin) > TOWN_REACH
}
