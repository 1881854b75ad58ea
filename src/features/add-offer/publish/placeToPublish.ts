import { closestDistrict, strictPlace } from '@/domain/districts'
import {
  getDraftLocationPresentation,
  hasValidMapCoordinates,
  type LocationPatch,
  normalizeOfferLocationForApi,
  readPosition,
  REST_OF_COUNTRY_CITY,
  resolvePinLocationFromGeocodedPlace,
} from '@/domain/places'

import { type OfferDraft } from '../draft/draft'
import { findPlace } from '../geocoder'

/** A town that the geocoder finds at the pin goes before the draft's city. */
export async function resolveLocationForCreate(draft: OfferDraft): Promise<LocationPatch> {
  const { lat, lng } = draft
  if (lat === null || lng === null || !hasValidMapCoordinates(lat, lng)) return normalizeOfferLocationForApi(draft)
  const place = await findPlace({ lat, lng })
  const found = place && resolvePinLocationFromGeocodedPlace(place)
  return normalizeOfferLocationForApi(found?.mode === 'locality' ? found : draft)
}

/** The draft's place with another city, and with the district of that city in which the pin lies. */
export function placeInCity(draft: OfferDraft, name: string): LocationPatch {
  const { city, district } = getDraftLocationPresentation({ ...draft, city: name, district: '' })
  const pin = readPosition(draft.lat, draft.lng)
  if (city !== REST_OF_COUNTRY_CITY) return strictPlace(city, pin ? closestDistrict(city, pin, null) : undefined)
  return { city, district, localityCountry: draft.localityCountry, localityCountryCode: draft.localityCountryCode }
}
