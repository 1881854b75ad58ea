import { inTime } from '@/core/wait'
import { pointsOfDistrict, resolvePlace } from '@/domain/districts'
import {
  buildGeocodeQuery,
  detectStrictCityFromCoordinates,
  type FoundAddress,
  haversineKm,
  type LocationPatch,
  namesItsTown,
  placeBehindHouse,
  placeNamedIn,
  type Position,
  streetLineFromGeocodedPlace,
  stripHouseNumber,
  townOf,
} from '@/domain/places'
import { deviceLocation, type GeocodedPlace } from '@/platform/location'

import { type OfferDraft } from './draft/draft'

const toPin = ({ latitude, longitude }: { latitude: number; longitude: number }): Position => ({
  lat: latitude,
  lng: longitude,
})

/** Our own list tells the towns and districts. It is loaded when it is first asked, which needs a connection. */
const ownGeocoder = () => inTime(import('@/platform/location/ownGeocoder'))

export async function findPlace({ lat, lng }: Position): Promise<GeocodedPlace | null> {
  const position = { latitude: lat, longitude: lng }
  const places = (await inTime(deviceLocation.reverseGeocode(position))) ?? (await ownGeocoder())?.findPlaces(position)
  return places?.[0] ?? null
}

/** Fails where the geocoder does: that is no answer. */
export async function findPin(address: string, country: string): Promise<Position | null> {
  const [best] = await deviceLocation.geocode(buildGeocodeQuery(address, country))
  return best ? toPin(best) : null
}

/** The known town that a text names. */
export const findTown = async (text: string) => (await ownGeocoder())?.townNamedIn(text)

/** City, district and country of a pin. Without the geocoder, its position tells as far as the districts are known. */
export function namesAt(pin: Position, place: GeocodedPlace | null, draft: OfferDraft): LocationPatch {
  const { city, district, localityCountry, localityCountryCode } = draft
  const isSameCity = detectStrictCityFromCoordinates(pin.lat, pin.lng) === city
  const keepsDistrict = !place && isSameCity && pointsOfDistrict(city, district).length === 0
  return keepsDistrict
    ? { city, district, localityCountry, localityCountryCode }
    : resolvePlace(place ?? {}, pin, draft)
}

/** The town of our list in which an address says that it lies. */
export async function findNamedTown(address: string, city: string) {
  const town = await findTown(address)
  return town && namesItsTown(address, city, town.name) ? town : undefined
}

/**
 * The same street is in many towns: that of the draft comes first, unless the address names another one. A question that
 * fails ends the search.
 */
export async function findAddress(draft: OfferDraft): Promise<FoundAddress | null> {
  const address = draft.street
  const known = await findTown(address)
  const isTownNamed = namesItsTown(address, draft.city, known?.name)
  const country = (isTownNamed && known?.country) || draft.localityCountry
  const town = isTownNamed ? '' : townOf(draft)
  const find = (line: string, at: string) => findPin([line, at].filter(Boolean).join(', '), country)

  const near = town && (await find(address, town))
  const pin = near || (await find(address, ''))
  if (!pin) return null
  const place = await findPlace(pin)
  const names = namesAt(pin, place, draft)

  // For a number that it doesn't know, a geocoder gives the middle of the street or of the town.
  const street = stripHouseNumber(address)
  const middle =
    street === address
      ? await find('', townOf(names))
      : await find([street, placeBehindHouse(address)].filter(Boolean).join(', '), near ? town : '')
  const isHouse = middle !== null && haversineKm(pin.lat, pin.lng, middle.lat, middle.lng) > SAME_POINT_KM

  // Some know a house, but not the village around it.
  const village = isHouse && townOf(names) === '' && !known ? placeNamedIn(address) : ''
  const where = village ? { ...names, district: village } : names
  const line = streetLineFromGeocodedPlace(place, address)
  // It may name the house beside, or the other street at a corner.
  const isSameHouse = houseNumberOf(address) !== '' && houseNumberOf(line) === houseNumberOf(address)
  return { pin, where, isHouse, street: isHouse && isSameHouse ? line : address }
}

const SAME_POINT_KM = 0.01

const houseNumberOf = (line: string) => line.slice(stripHouseNumber(line).length)

/** In metres. Farther off, the nearest street would be a guess. */
const NEAR_ENOUGH = 300
/** A phone may be asked to switch its location on, and gives a rough position only after ten seconds. */
const PATIENCE_MS = 15_000

export async function findDevice(isWanted: boolean): Promise<{ pin: Position; isExact: boolean } | null> {
  const position = await inTime(deviceLocation.getPosition({ isWanted }), PATIENCE_MS)
  return position && { pin: toPin(position), isExact: (position.accuracy ?? 0) <= NEAR_ENOUGH }
}
