import { withTimeoutOrNull } from '@/core/wait'
import { pointsOfDistrict, resolvePlace } from '@/domain/districts'
import {
  addressOf,
  buildGeocodeQuery,
  detectStrictCityFromCoordinates,
  type FoundAddress,
  haversineKm,
  type LocationPatch,
  namesItsTown,
  namesPlace,
  nameVillage,
  placeBehindHouse,
  placeNamedIn,
  type Position,
  readPosition,
  streetLineFromGeocodedPlace,
  stripHouseNumber,
  townOf,
} from '@/domain/places'
import { deviceLocation, type GeocodedPlace } from '@/platform/location'

import { type OfferDraft } from './draft/draft'

// Each request has its own time limit, because a common one would also drop what the offline list has found.

const toPin = ({ latitude, longitude }: { latitude: number; longitude: number }): Position => ({
  lat: latitude,
  lng: longitude,
})

/** The offline list of towns and districts. Loaded on first use, which needs a connection. */
export const loadTownList = () => withTimeoutOrNull(import('@/platform/location/offlineGeocoder'))
type TownList = Awaited<ReturnType<typeof loadTownList>>

/** The town of the offline list that an address names. */
export function townOfAddress(list: TownList, address: string, city: string) {
  const town = list?.townNamedIn(address)
  return town && namesItsTown(address, city, town.name) ? town : undefined
}

export async function findPlace({ lat, lng }: Position): Promise<GeocodedPlace | null> {
  const position = { latitude: lat, longitude: lng }
  const list = loadTownList()
  const places =
    (await withTimeoutOrNull(deviceLocation.reverseGeocode(position))) ?? (await list)?.findPlaces(position)
  return places?.[0] ?? null
}

/** Null for an unknown address. Throws if the geocoder fails or times out, because the address may still exist. */
export async function findPin(address: string, country: string): Promise<Position | null> {
  const found = await withTimeoutOrNull(deviceLocation.geocode(buildGeocodeQuery(address, country)))
  if (!found) throw new Error('The geocoder has not answered')
  return found[0] ? toPin(found[0]) : null
}

/** The town of the offline list that a text names. */
export const findTown = async (text: string) => (await loadTownList())?.townNamedIn(text)

/** The place names at the draft's pin. `hasMoved`: the draft still has the names of the pin's previous place. */
export async function findNames(draft: OfferDraft, hasMoved: boolean) {
  const pin = readPosition(draft.lat, draft.lng)
  if (!pin) return null
  const [place, list] = await Promise.all([findPlace(pin), loadTownList()])
  const isListed = (name: string) => list?.townNamedIn(name) !== undefined
  const names = nameVillage(draft, namesAt(pin, place, draft), { hasMoved, isListed })
  return { pin, place, names, address: addressOf(draft) }
}

/** City, district and country of a pin. Without a `place` from the geocoder, they are derived from the coordinates. */
export function namesAt(pin: Position, place: GeocodedPlace | null, draft: OfferDraft): LocationPatch {
  const { city, district, localityCountry, localityCountryCode } = draft
  const isSameCity = detectStrictCityFromCoordinates(pin.lat, pin.lng) === city
  const keepsDistrict = !place && isSameCity && pointsOfDistrict(city, district).length === 0
  return keepsDistrict
    ? { city, district, localityCountry, localityCountryCode }
    : resolvePlace(place ?? {}, pin, { city, street: addressOf(draft) })
}

/** The draft's full address, or null if the geocoder doesn't know it or fails. */
export const findAddress = (draft: OfferDraft): Promise<FoundAddress | null> => searchAddress(draft).catch(() => null)

/** Many towns share street names, so the draft's town is searched first, unless the address names another one. */
async function searchAddress(draft: OfferDraft): Promise<FoundAddress | null> {
  const address = addressOf(draft)
  const list = await loadTownList()
  if (!list) return null
  const listed = townOfAddress(list, address, draft.city)
  const isTownNamed = listed !== undefined || namesItsTown(address, draft.city, undefined)
  const country = listed?.country ?? draft.localityCountry
  const town = isTownNamed ? '' : townOf(draft)
  const find = (line: string, at: string) => findPin([line, at].filter(Boolean).join(', '), country)

  const near = town && (await find(address, town))
  const pin = near || (await find(address, ''))
  if (!pin) return null

  // For an unknown house number, geocoders return the middle of the street or of the town.
  const street = stripHouseNumber(address)
  const hasNumber = street !== address
  const streetLine = [street, placeBehindHouse(address)].filter(Boolean).join(', ')
  const [place, middleOfStreet] = await Promise.all([
    findPlace(pin),
    hasNumber ? find(streetLine, near ? town : '') : null,
  ])
  const names = namesAt(pin, place, draft)
  const middle = hasNumber ? middleOfStreet : await find('', townOf(names))
  const isHouse = middle !== null && haversineKm(pin.lat, pin.lng, middle.lat, middle.lng) > SAME_POINT_KM

  // Some geocoders know a house, but not the village around it.
  const village = isHouse && townOf(names) === '' && !list.townNamedIn(address) ? placeNamedIn(address) : ''
  const where = village ? { ...names, district: village } : names
  const line = streetLineFromGeocodedPlace(place, address)
  // The geocoder may return the next house, or the other street at a corner.
  const isSameHouse = houseNumberOf(address) !== '' && houseNumberOf(line) === houseNumberOf(address)
  // Owners often write the town of their post office instead of their village. Another listed town is a guess.
  const isVillage = list.townNamedIn(townOf(where)) === undefined
  const isInListed = listed && haversineKm(pin.lat, pin.lng, listed.latitude, listed.longitude) <= listed.radiusKm
  const isNamed = (isVillage && isInListed) || namesPlace(address, townOf(where))
  return { address, pin, where, isHouse, isNamed, line: isHouse && isSameHouse ? line : address }
}

const SAME_POINT_KM = 0.01

const houseNumberOf = (line: string) => line.slice(stripHouseNumber(line).length)

/** In metres. With a less accurate position, the nearest street would be a guess. */
const NEAR_ENOUGH = 300
/** Phones may first ask to turn location on, and report a rough position only after ten seconds. */
const PATIENCE_MS = 15_000

export async function findDevice(isWanted: boolean): Promise<{ pin: Position; isExact: boolean } | null> {
  const position = await withTimeoutOrNull(deviceLocation.getPosition({ isWanted }), PATIENCE_MS)
  return position && { pin: toPin(position), isExact: (position.accuracy ?? 0) <= NEAR_ENOUGH }
}
