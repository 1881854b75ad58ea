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
  type Position,
  REST_OF_COUNTRY_CITY,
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

export async function findPlace({ lat, lng }: Position): Promise<GeocodedPlace | null> {
  const places = await inTime(deviceLocation.reverseGeocode({ latitude: lat, longitude: lng }))
  return places?.[0] ?? null
}

export async function findPin(address: string, country: string): Promise<Position | null> {
  const [best] = (await inTime(deviceLocation.geocode(buildGeocodeQuery(address, country)))) ?? []
  return best ? toPin(best) : null
}

/** The known town that a text names. Our list of towns is loaded when it is first asked, which needs a connection. */
export const findTown = async (text: string) =>
  (await inTime(import('@/platform/location/ownGeocoder')))?.townNamedIn(text)

/** City, district and country of a pin. Without the geocoder, its position tells as far as the districts are known. */
export function namesAt(pin: Position, place: GeocodedPlace | null, draft: OfferDraft): LocationPatch {
  const { city, district, localityCountry, localityCountryCode } = draft
  const isSameCity = detectStrictCityFromCoordinates(pin.lat, pin.lng) === city
  const keepsDistrict = !place && isSameCity && pointsOfDistrict(city, district).length === 0
  return keepsDistrict
    ? { city, district, localityCountry, localityCountryCode }
    : resolvePlace(place ?? {}, pin, draft)
}

/** The same street is in many towns: that of the draft comes first, unless the address names another one. */
export async function findAddress(draft: OfferDraft): Promise<FoundAddress | null> {
  const address = draft.street
  const known = await findTown(address)
  const isTownNamed = namesItsTown(address, draft.city, known?.name)
  const country = (isTownNamed && known?.country) || draft.localityCountry
  const town = townOf(draft)
  const near = isTownNamed || !town ? null : await findPin(`${address}, ${town}`, country)
  const pin = near ?? (await findPin(address, country))
  if (!pin) return null

  const place = await findPlace(pin)
  const where = namesAt(pin, place, draft)
  const kind = await kindOfPoint(pin, where, address)
  // Nobody has named that town.
  if (kind === 'country' || (kind === 'town' && !near && !isTownNamed)) return null
  const isAddress = kind === 'address'
  const line = streetLineFromGeocodedPlace(place, address)
  // It may name the house beside, or the other street at a corner.
  const isSameHouse = houseNumberOf(address) !== '' && houseNumberOf(line) === houseNumberOf(address)
  return { pin, where, isAddress, street: isAddress && isSameHouse ? line : address }
}

const houseNumberOf = (line: string) => line.slice(stripHouseNumber(line).length)

const SAME_POINT_KM = 0.01

/** For an address that it doesn't know, a geocoder gives the same point as for its town or district alone. */
async function kindOfPoint(
  pin: Position,
  where: LocationPatch,
  address: string,
): Promise<'address' | 'town' | 'country'> {
  const town = townOf(where)
  const names = new Set(['', placeBehindHouse(address), town])
  if (where.city !== REST_OF_COUNTRY_CITY) names.add(`${where.district}, ${town}`)
  const middles = await Promise.all([...names].map(name => findPin(name, where.localityCountry)))
  const index = middles.findIndex(
    middle => middle !== null && haversineKm(pin.lat, pin.lng, middle.lat, middle.lng) < SAME_POINT_KM,
  )
  if (index < 0) return 'address'
  return index === 0 ? 'country' : 'town'
}

/** In metres. Farther off, the nearest street would be a guess. */
const NEAR_ENOUGH = 300
/** A phone may be asked to switch its location on, and gives a rough position only after ten seconds. */
const PATIENCE_MS = 15_000

export async function findDevice(isWanted: boolean): Promise<{ pin: Position; isExact: boolean } | null> {
  const position = await inTime(deviceLocation.getPosition({ isWanted }), PATIENCE_MS)
  return position && { pin: toPin(position), isExact: (position.accuracy ?? 0) <= NEAR_ENOUGH }
}
