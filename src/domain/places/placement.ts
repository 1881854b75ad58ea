import { withoutTown } from './addressTown'
import { haversineKm } from './circles'
import { type LocationPatch } from './locationDraft'
import { stripHouseNumber } from './streetAddress'
import { REST_OF_COUNTRY_CITY, UNKNOWN_LOCALITY } from './strictCities'
import { normalizeLocationMatch, type Position, readPosition } from './text'
import { withoutStreetType } from './villageAddress'

/** How a listing came to its place. */
export type Placement = {
  /** A device that knows only roughly where it is leaves the pin to the app. */
  pinBy: 'hand' | 'device' | 'app'
  /** The full address for which the pin stands, also of a hidden home; empty for none. */
  pinFor: string
  /** Where the pin stood before the owner only touched the map; null if the map wasn't touched since. */
  pinSetAt: Position | null
  /** The owner has typed the address and looks for its house by hand, so its number isn't taken from the map. */
  isNumberTyped: boolean
  /** Then a search in the same town moves the pin, but not the names. */
  isDistrictPicked: boolean
}

export const noPlacement: Placement = {
  pinBy: 'app',
  pinFor: '',
  pinSetAt: null,
  isNumberTyped: false,
  isDistrictPicked: false,
}

type AddressLine = {
  /** The line in the address field. That of a hidden address loses its house number as soon as the owner goes on. */
  street: string
  isExactLocation: boolean
  /** Every address that the listing has had, with its house number, newest first. */
  addresses: readonly string[]
}

/** Where a home is, as far as its owner, the device and the geocoder have said. */
export type Place = Placement & LocationPatch & AddressLine & Pin

type Pin = { lat: number | null; lng: number | null }

/** Infinity without a pin. */
export function kmFrom(pin: Pin | null, to: Position): number {
  const from = readPosition(pin?.lat, pin?.lng)
  return from ? haversineKm(from.lat, from.lng, to.lat, to.lng) : Infinity
}

/** The name by which people know the place; empty for one that has none. */
export function townOf({ city, district }: Pick<LocationPatch, 'city' | 'district'>): string {
  const name = city === REST_OF_COUNTRY_CITY ? district : city
  return name === UNKNOWN_LOCALITY ? '' : name
}

const withoutNumber = (line: string) => stripHouseNumber(line) || line
const streetName = (line: string) => normalizeLocationMatch(withoutStreetType(withoutNumber(line)))

/** Whether two addresses name the same street, or one is only its name. */
export const isSameStreet = (a: string, b: string): boolean => streetName(a) === streetName(b)

/** The full address. The number of a hidden one is that of the newest address in the same street. */
export function addressOf({ street, isExactLocation, addresses }: AddressLine): string {
  const line = street.trim()
  if (isExactLocation || line !== withoutNumber(line)) return line
  const known = addresses.find(address => isSameStreet(address, line)) ?? ''
  return line + known.slice(withoutNumber(known).length)
}

/** Whether the pin was set for the address as it is now. The name of the town around the pin makes no difference. */
export function isPinForAddress(place: Place): boolean {
  const [pinFor, address] = [place.pinFor, addressOf(place)].map(line => withoutTown(line, place.city, place.district))
  return pinFor !== '' && pinFor === address
}

/** Whether the pin stands where the home is, as far as the owner has said. */
export const isPinRight = (place: Place): boolean => place.pinBy === 'hand' || isPinForAddress(place)

/** What changes when the owner goes on, hides the address or shows it: only then the typed line is sure to be complete. */
export const settleAddress = (place: Place, isExactLocation = place.isExactLocation): Partial<Place> => ({
  isExactLocation,
  ...writeAddress({ ...place, isExactLocation }, addressOf(place)),
})

/** The changes that put another full address in the place of the typed one, together with `changes`. */
export function replaceAddress(place: Place, changes: Partial<Place>, address: string): Partial<Place> {
  const { addresses } = { ...place, ...settleAddress(place) }
  return { ...changes, ...writeAddress({ ...place, ...changes, addresses }, address) }
}

/** The town of the pin stands beside the line, so it isn't repeated there. */
function writeAddress(place: Place, typed: string): Partial<Place> {
  const address = place.lat === null ? typed : withoutTown(typed, place.city, place.district)
  return {
    street: place.isExactLocation ? address : withoutNumber(address),
    pinFor: place.pinFor === typed ? address : place.pinFor,
    addresses: remember(place.addresses, address, typed),
  }
}

/** Returns the same list if nothing is new, so that nothing is drawn again. */
function remember(known: readonly string[], ...newest: string[]): readonly string[] {
  const all = [...new Set([...newest, ...known])].filter(Boolean)
  return all.every((address, index) => address === known[index]) ? known : all
}
