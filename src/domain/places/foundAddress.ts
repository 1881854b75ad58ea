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

// When the owner goes on, the address is looked up, unless the pin stands for it: a house that is found takes the pin. If none
// is, a pin set by hand stays and counts as right, and any other is asked about.

/** In km. So near, a pin that was set at the house is better than what a geocoder knows of its address. */
const NEAR = 0.3
/** In km. Buyers see only the surroundings of a hidden address. */
const NEAR_HIDDEN = 2
/** In km, from the middle of a town whose size isn't known. */
const TOWN_REACH = 5

/** What the geocoder found for an address. */
export type FoundAddress = {
  /** The address that was looked up. */
  address: string
  pin: Position
  where: LocationPatch
  /** The address names the town there. */
  isNamed: boolean
  /** The address as the geocoder writes it. */
  line: string
  /** Otherwise the pin stands only in the middle of the street, town or district. */
  isHouse: boolean
}

/** The address was looked up because the owner searched for it (`isAsked`) or goes on. */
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
  // For an address without a number, a geocoder finds only the middle of the street, and streets are long.
  const isInStreet = isHere && !hasHouseNumber(address) && (pinBy === 'hand' || isSameStreet(pinFor, address))
  const isNear = pinBy === 'app' ? pinSetAt !== null && km < TOUCH : km < NEAR
  if (isNear || isInStreet) return settleAddress({ ...place, pinFor: address })
  const names = isDistrictPicked && isHere ? { isDistrictPicked } : where
  return replaceAddress(place, { ...pin, ...noPlacement, ...names, pinFor: line }, line)
}

type AddressFacts = {
  found: FoundAddress | null
  /** The town that the address names, and that around the pin, as far as our list has them. */
  named?: ListedTown
  around?: ListedTown
}

/** Whether a pin that counts as right stands elsewhere than its address. */
export function isPinFar(place: Place, { found, named, around }: AddressFacts): boolean {
  const address = addressOf(place)
  if (!isPinRight(place)) return false
  // People write the town of their post office, so a village that isn't listed may belong to the named town.
  if (named && around && around.name !== named.name) return true
  if (found?.isHouse && hasHouseNumber(address))
    return kmFrom(place, found.pin) > (place.isExactLocation ? NEAR : NEAR_HIDDEN)
  if (named) return kmFrom(place, { lat: named.latitude, lng: named.longitude }) > named.radiusKm
  return found !== null && found.isNamed && kmFrom(place, found.pin) > TOWN_REACH
}
