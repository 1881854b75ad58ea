import { villageBehind } from './addressTown'
import { type LocationPatch } from './locationDraft'
import {
  addressOf,
  isPinForAddress,
  isPinRight,
  kmFrom,
  noPlacement,
  type Place,
  replaceAddress,
  townOf,
} from './placement'
import { hasHouseNumber, stripHouseNumber } from './streetAddress'
import { namesPlace, type Position, readPosition } from './text'
import { extractVillageLocalityFromStreet, preserveVillageStreetHint } from './villageAddress'

// How a home's place changes when the owner or the device moves the pin.

/** In km. A shorter move of the map counts as accidental. Zoomed in, several in a row add up to a real one. */
export const TOUCH = 0.05

/**
 * The owner has moved the map under the pin. On a map that shows a whole town (`isWide`) the pin can't mean a house.
 */
export function movePin(place: Place, pin: Position, isWide: boolean): Partial<Place> {
  const setAt = place.pinSetAt ?? readPosition(place.lat, place.lng)
  const isTouched = kmFrom(setAt, pin) < TOUCH && (isWide || place.pinBy === 'app')
  if (isTouched) return { ...pin, pinSetAt: setAt }
  if (isWide) return { ...pin, ...noPlacement }
  const address = addressOf(place)
  const isNumberTyped = hasHouseNumber(address) && (place.isNumberTyped || !isPinForAddress(place))
  return { ...pin, ...noPlacement, pinBy: 'hand', pinFor: address, isNumberTyped }
}

type NamedPin = {
  pin: Position
  names: Partial<LocationPatch>
  /** The address at the time of the request. */
  address: string
  /** The geocoder's address at the pin, if it may replace the typed one. */
  found?: string
}

export function applyPlaceNames(place: Place, { pin, names, address, found }: NamedPin): Partial<Place> {
  // Stale if the pin has moved since. Moves below `TOUCH` don't count, because they request no names of their own.
  if (kmFrom(place, pin) >= TOUCH || place.isDistrictPicked) return {}
  if (found === undefined || addressOf(place) !== address) return names
  const line = preserveVillageStreetHint(address, found)
  const isSameStreet = namesPlace(address, stripHouseNumber(line))
  // The typed number stays, because the geocoder may know only the street there, or the neighbouring house.
  if (isSameStreet && (place.isNumberTyped || !hasHouseNumber(line))) return replaceAddress(place, names, address)
  return replaceAddress(place, { ...names, pinFor: line, isNumberTyped: false }, line)
}

type VillageFacts = {
  hasMoved: boolean
  /** Whether our list of towns has the name: such a town has its own position. */
  isListed: (name: string) => boolean
}

/**
 * The names at a pin. A village that the geocoder doesn't know is named after the address, because owners can't pick
 * it, either.
 */
export function nameVillage(
  place: Place,
  names: LocationPatch,
  { hasMoved, isListed }: VillageFacts,
): Partial<LocationPatch> {
  if (townOf(names) !== '') return names
  const address = addressOf(place)
  const village = villageBehind(address, place.addresses)
  if (village && !isListed(village)) return { ...names, district: village }
  if (hasMoved) return names
  if (townOf(place) !== '') return {}
  // The device may be somewhere else than the home.
  const word = place.pinBy !== 'device' || isPinRight(place) ? extractVillageLocalityFromStreet(address) : ''
  return word && !isListed(word) ? { ...names, district: word } : names
}

/** A town in our own list. */
export type ListedTown = { name: string; latitude: number; longitude: number; radiusKm: number }

type FoundDevice = {
  pin: Position
  names: LocationPatch
  /** If false, the device knows only its rough location. */
  isExact: boolean
  /** The geocoder's address there; empty if it has none. */
  line: string
  /** The typed address at the time of the request, and the town that it names. */
  address: string
  named: ListedTown | undefined
}

/**
 * If the owner asks for the device's location, it also confirms the typed address, unless the device is in another
 * street or town. Otherwise the device only sets the first pin, and leaves a typed address alone.
 */
export function applyDeviceLocation(place: Place, device: FoundDevice, isAsked: boolean): Partial<Place> {
  const { pin, names, isExact, address, named } = device
  const hasPin = kmFrom(place, pin) < Infinity
  if (hasPin && !isAsked) return {}
  const typed = addressOf(place)
  const line = isExact ? device.line : ''
  const town = townOf(names)
  const hasLeftTown = hasPin && town !== '' && ![town, ''].includes(townOf(place))
  const isElsewhere =
    hasLeftTown || (named && named.name !== town) || (line !== '' && !namesPlace(typed, stripHouseNumber(line)))
  const isTypedSince = typed !== address
  const isMeant = typed !== '' && !isTypedSince && isAsked && isExact && !isElsewhere
  const changes: Partial<Place> = {
    ...pin,
    ...names,
    ...noPlacement,
    pinBy: isExact ? 'device' : 'app',
    pinFor: isMeant ? typed : line,
  }
  const keepsTyped = isMeant || isTypedSince || line === '' || (typed !== '' && !isAsked)
  return keepsTyped ? changes : replaceAddress(place, changes, line)
}
