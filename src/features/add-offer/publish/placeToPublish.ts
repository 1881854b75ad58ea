import { closestDistrict, strictPlace } from '@/domain/districts'
import {
  getDraftLocationPresentation,
  hasValidMapCoordinates,
  type LocationPatch,
  normalizeOfferLocationForApi,
  readPosition,
  resolvePinLocationFromGeocodedPlace,
  REST_OF_COUNTRY_CITY,
  townOf,
} from '@/domain/places'

import { type OfferDraft } from '../draft/draft'
import { findPlace, findTown } from '../geocoder'

/** The place to publish. A known town at the pin replaces the draft's, unless the owner has picked a district. */
export async function resolveLocationForCreate(draft: OfferDraft): Promise<LocationPatch> {
  const pin = hasValidMapCoordinates(draft.lat, draft.lng) ? readPosition(draft.lat, draft.lng) : null
  const place = pin && !draft.isDistrictPicked ? await findPlace(pin) : null
  const found = place && resolvePinLocationFromGeocodedPlace(place)
  const isTaken = found?.mode === 'locality' && (townOf(draft) === '' || (await isKnownTown(found.district)))
  return normalizeOfferLocationForApi(isTaken ? found : draft)
}

/** Geocoders also return "Warsaw" or "Варшава", under which no buyer would find the listing. */
const isKnownTown = async (name: string) => (await findTown(name))?.name === name

/** The draft's place with another city, and with the district of that city in which the pin lies. */
export function placeInCity(draft: OfferDraft, name: string): Partial<OfferDraft> {
  const { city, district } = getDraftLocationPresentation({ ...draft, city: name, district: '' })
  const pin = readPosition(draft.lat, draft.lng)
  const place =
    city === REST_OF_COUNTRY_CITY
      ? { city, district }
      : strictPlace(city, pin ? closestDistrict(city, pin, null) : undefined)
  return { ...place, isDistrictPicked: true }
}
