export { namesItsTown, placeNamedIn, villageBehind, withoutTown } from './addressTown'
export {
  centreOfStrictCity,
  detectSatelliteMunicipalityFromCoordinates,
  detectStrictCityFromCoordinates,
} from './circles'
export {
  countryLabelPlFromIso,
  DEFAULT_LOCALITY_COUNTRY,
  DEFAULT_LOCALITY_COUNTRY_CODE,
  localityCountryIso,
  normalizeLocalityCountryLabel,
  offerListingCountryIso,
  offerMatchesCityFilter,
} from './countries'
export { applyGeocodedAddress, type FoundAddress, isPinFar } from './foundAddress'
export {
  countryFieldsFromGeocodedPlace,
  isIndependentTownName,
  resolveLocalityCountryFromPlace,
  streetLineFromGeocodedPlace,
} from './geocodedPlace'
export {
  type DraftLocationPresentation,
  formatOfferLocationLine,
  getDraftLocationPresentation,
  getLocationDraftRepairPatch,
  hasValidMapCoordinates,
  isPolandLocationDraft,
  type LocationDraft,
  locationDraftPatchHasChanges,
  type LocationPatch,
  normalizeOfferLocationForApi,
} from './locationDraft'
export { buildGeocodeQuery, formatLocationLabel, formatPublicAddress, readDistrict } from './locationLabels'
export { applyDeviceLocation, applyPlaceNames, movePin, nameVillage } from './pinChanges'
export { type PinLocation, type PinOptions, resolvePinLocationFromGeocodedPlace } from './pinLocation'
export {
  addressOf,
  isPinForAddress,
  isPinRight,
  isSameStreet,
  kmFrom,
  noPlacement,
  type Place,
  type Placement,
  settleAddress,
  townOf,
} from './placement'
export { comparePolish } from './polishOrder'
export { placeBehindHouse, resolveIsExactLocation, stripHouseNumber } from './streetAddress'
export { cosineBetween, cosineOfKm, haversineKm, kmBetween, makeSpot, type Spot } from './spot'
export {
  detectStrictCityFromGeocodeText,
  getStrictDistrictsForCity,
  METRO_STRICT_CITIES,
  resemblesStrictCity,
  REST_OF_COUNTRY_CITY,
  STRICT_CITIES,
  STRICT_CITY_DISTRICTS,
  UNKNOWN_LOCALITY,
} from './strictCities'
export { namesPlace, normalizeLocationMatch, type Position, readPosition } from './text'
export { extractVillageLocalityFromStreet, hasStreetTypePrefix, preserveVillageStreetHint } from './villageAddress'
