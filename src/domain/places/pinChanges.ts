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

// What changes about a home's place when the owner or the device moves the pin.

/** In km. A shorter move of the map is only a touch. From close by, several in a row are how a pin is moved. */
export const TOUCH = 0.05

/** The owner has moved the map under the pin. Nobody points at a house on a map that shows a whole town (`isWide`). */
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
  /** The address when the question was asked. */
  address: string
  /** The address that the geocoder has found at the pin, if it is to replace the typed one. */
  found?: string
}

export function applyPlaceNames(place: Place, { pin, names, address, found }: NamedPin): Partial<Place> {
  // A touch of the map asks for no names of its own.
  if (kmFrom(place, pin) >= TOUCH || place.isDistrictPicked) return {}
  if (found === undefined || addressOf(place) !== address) return names
  const line = preserveVillageStreetHint(address, found)
  const isSameStreet = namesPlace(address, stripHouseNumber(line))
  // The geocoder may know only the street there, or the next house.
  if (isSameStreet && (place.isNumberTyped || !hasHouseNumber(line))) return replaceAddress(place, names, address)
  return replaceAddress(place, { ...names, pinFor: line, isNumberTyped: false }, line)
}

type VillageFacts = {
  hasMoved: boolean
  /** A town that we know has a place of its own. */
  isListed: (name: string) => boolean
}

/** The names at a pin. A village that no geocoder knows can't be picked either: its name comes from the address. */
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
  // The device may only happen to be there.
  const word = place.pinBy !== 'device' || isPinRight(place) ? extractVillageLocalityFromStreet(address) : ''
  return word && !isListed(word) ? { ...names, district: word } : names
}

/** A town of our own list. */
export type ListedTown = { name: string; latitude: number; longitude: number; radiusKm: number }

type FoundDevice = {
  pin: Position
  names: LocationPatch
  /** Otherwise the device knows only roughly where it is. */
  isExact: boolean
  /** The address there, as far as the geocoder knows one. */
  line: string
  /** The typed address when the question was asked, and the town that it names. */
  address: string
  named: ListedTown | undefined
}

/**
 * An owner who asks for the device's place means the typed address as well, unless the device is in another street or town.
 * Unasked, the device only sets the first pin, and leaves a typed line.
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
