import { haversineKm } from './circles'
import { type LocationPatch } from './locationDraft'
import { stripHouseNumber } from './streetAddress'
import { REST_OF_COUNTRY_CITY, UNKNOWN_LOCALITY } from './strictCities'
import { namesPlace, type Position } from './text'

// A listing's place comes from several sides: the owner moves the pin, picks a district, types an address; the device
// and the geocoder add what they know. What the owner did last stands.

/** How a listing came to its place. */
export type Placement = {
  /**
   * Who put the pin there: the owner, by hand or by asking the device; the device, where it happened to be; or a search,
   * which found the address or only its town. A device that knows only roughly where it is has found a town, too.
   */
  pinBy: 'owner' | 'device' | 'address' | 'town'
  /** What the owner picked by name. A district that came with its city was not picked. */
  picked: 'city' | 'district' | null
  /** The street line when the place was last chosen; another one has been typed since. */
  placedStreet: string
  /** What has become of that line: it may still have to be looked up where the owner has picked a place. */
  addressSearch: 'done' | 'missed' | 'due'
}

export const noPlacement: Placement = { pinBy: 'town', picked: null, placedStreet: '', addressSearch: 'done' }

/** What the geocoder found for an address. */
export type FoundAddress = {
  pin: Position
  where: LocationPatch
  /** As the geocoder writes it. */
  street: string
  /** Otherwise the pin stands only in the middle of the town or district. */
  isAddress: boolean
}

type Place = Placement & LocationPatch & { street: string; lat: number | null; lng: number | null }

/** In km. An exact pin is better than an address so near. */
const NEAR = 0.3
/** In km. A device so far from a town isn't at a home there. */
const OUT_OF_TOWN = 20

/** The name by which people know the place; empty for one that has none. */
export function townOf({ city, district }: Pick<LocationPatch, 'city' | 'district'>): string {
  const name = city === REST_OF_COUNTRY_CITY ? district : city
  return name === UNKNOWN_LOCALITY ? '' : name
}

/** What changes about a place when its address has been looked up, because the owner searched for it or goes on. */
export function takeFoundAddress(place: Place, found: FoundAddress | null, isAsked: boolean): Partial<Place> {
  const { pinBy, picked, street: typed } = place
  const missed: Partial<Place> = { placedStreet: typed, addressSearch: 'missed' }
  if (!found) return missed

  const { lat, lng } = place
  const hasPin = lat !== null && lng !== null
  const km = hasPin ? haversineKm(lat, lng, found.pin.lat, found.pin.lng) : Infinity
  const hasExactPin = hasPin && (pinBy === 'owner' || pinBy === 'device')
  const town = townOf(found.where)
  const isHere = hasPin && town !== '' && town === townOf(place)
  const isTypedSince = typed !== place.placedStreet

  // What the owner chose gives way only to an address in the town that the screen or the text names.
  const isMeant = isHere || (isTypedSince && namesPlace(typed, town))
  if (!isAsked && !isMeant && (hasExactPin || picked)) return missed

  if (!found.isAddress) {
    const stays = isHere || (!isAsked && hasExactPin && (pinBy === 'owner' || km < OUT_OF_TOWN))
    return stays ? missed : { ...missed, ...found.pin, ...found.where, pinBy: 'town', picked: null }
  }
  if (!isAsked && hasExactPin) {
    if (km < NEAR) return { ...missed, addressSearch: 'done' }
    // The middle of a long street is no better.
    if (stripHouseNumber(typed) === typed) return missed
  }

  const done = { ...found.pin, pinBy: 'address', addressSearch: 'done' } as const
  const keepsNames = picked && isHere && !(isAsked && isTypedSince)
  if (!keepsNames) return { ...done, ...found.where, picked: null, street: found.street, placedStreet: found.street }
  return { ...done, placedStreet: typed, ...(picked === 'city' && { district: found.where.district }) }
}

/** Whether the street line is still to be looked up. */
export const isAddressOpen = ({ street, placedStreet, addressSearch }: Place): boolean =>
  street.trim() !== placedStreet || addressSearch === 'due'

/** Whether the pin stands where the home is. */
export const isAtHouse = (place: Place): boolean =>
  place.pinBy === 'owner' || (place.pinBy !== 'town' && place.addressSearch === 'done' && !isAddressOpen(place))

/** Whether the pin stands only somewhere about, because its address wasn't found. */
export const isAddressMissing = ({ pinBy, addressSearch }: Placement): boolean =>
  addressSearch === 'missed' && pinBy !== 'owner'
