import { withoutTown } from './addressTown'
import { haversineKm } from './spot'
import { type LocationPatch } from './locationDraft'
import { stripHouseNumber } from './streetAddress'
import { REST_OF_COUNTRY_CITY, UNKNOWN_LOCALITY } from './strictCities'
import { normalizeLocationMatch, type Position, readPosition } from './text'
import { withoutStreetType } from './villageAddress'

/** Who set the pin and the place names, so that lookups don't overwrite what the owner has chosen. */
export type Placement = {
  /** `device` needs an exact location; a rough one counts as `app`. */
  pinBy: 'hand' | 'device' | 'app'
  /** The full address that the pin was set for, even if buyers don't see it; empty for none. */
  pinFor: string
  /**
   * Pin position before a series of map moves shorter than `TOUCH`, which may add up to a real one; null without any.
   */
  pinSetAt: Position | null
  /** The owner typed a house number, then placed the pin by hand: the geocoder's number doesn't replace it. */
  isNumberTyped: boolean
  /** The owner chose the district: a search in the same town moves the pin, but keeps the names. */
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
  /** Text of the address field. A hidden address loses its house number when the owner continues. */
  street: string
  isExactLocation: boolean
  /** Earlier addresses, newest first. They have what `street` leaves out: a hidden house number, the name of the town. */
  addresses: readonly string[]
}

/** Where a home is, according to its owner, the device and the geocoder. */
export type Place = Placement & LocationPatch & AddressLine & Pin

type Pin = { lat: number | null; lng: number | null }

/** Infinity without a pin. */
export function kmFrom(pin: Pin | null, to: Position): number {
  const from = readPosition(pin?.lat, pin?.lng)
  return from ? haversineKm(from.lat, from.lng, to.lat, to.lng) : Infinity
}

/** Name of the town, which is stored as the district outside of the big cities; empty if unknown. */
export function townOf({ city, district }: Pick<LocationPatch, 'city' | 'district'>): string {
  const name = city === REST_OF_COUNTRY_CITY ? district : city
  return name === UNKNOWN_LOCALITY ? '' : name
}

const withoutNumber = (line: string) => stripHouseNumber(line) || line
const streetName = (line: string) => normalizeLocationMatch(withoutStreetType(withoutNumber(line)))

/** Whether both addresses are in the same street, ignoring house numbers and street types such as "ul.". */
export const isSameStreet = (a: string, b: string): boolean => streetName(a) === streetName(b)

/** The full address. If it is hidden, the house number comes from the newest address in the same street. */
export function addressOf({ street, isExactLocation, addresses }: AddressLine): string {
  const line = street.trim()
  if (isExactLocation || line !== withoutNumber(line)) return line
  const known = addresses.find(address => isSameStreet(address, line)) ?? ''
  return line + known.slice(withoutNumber(known).length)
}

/** Whether the pin was set for the current address. The name of the pin's town is ignored. */
export function isPinForAddress(place: Place): boolean {
  const [pinFor, address] = [place.pinFor, addressOf(place)].map(line => withoutTown(line, place.city, place.district))
  return pinFor !== '' && pinFor === address
}

/** Whether the pin stands where the home is, as far as the owner has said. */
export const isPinRight = (place: Place): boolean => place.pinBy === 'hand' || isPinForAddress(place)

/** Applies the typed address when the owner continues, hides or shows it: before that the line may be incomplete. */
export const settleAddress = (place: Place, isExactLocation = place.isExactLocation): Partial<Place> => ({
  isExactLocation,
  ...writeAddress({ ...place, isExactLocation }, addressOf(place)),
})

/** Returns `changes` together with those that replace the typed address. */
export const replaceAddress = (place: Place, changes: Partial<Place>, address: string): Partial<Place> => ({
  ...changes,
  ...writeAddress({ ...place, ...changes }, address),
})

/** Leaves out the pin's town, which is shown beside the address. */
function writeAddress(place: Place, typed: string): Partial<Place> {
  const address = place.lat === null ? typed : withoutTown(typed, place.city, place.district)
  return {
    street: place.isExactLocation ? address : withoutNumber(address),
    pinFor: place.pinFor === typed ? address : place.pinFor,
    addresses: remember(place.addresses, address, typed),
  }
}

/** Returns the same array if nothing is new, to avoid a re-render. */
function remember(known: readonly string[], ...newest: string[]): readonly string[] {
  const all = [...new Set([...newest, ...known])].filter(Boolean)
  return all.every((address, index) => address === known[index]) ? known : all
}
