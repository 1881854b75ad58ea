export {
  type AdvancedSearchScope,
  countOffersMatchingAdvancedFilters,
  offerMatchesAdvancedFilters,
} from './advancedSearch'
export {
  type AdvancedFilters,
  DEFAULT_ADVANCED_FILTERS,
  DEFAULT_RADAR_FILTERS,
  hasRadarPriceLimit,
  isAdvancedLocationReadyForApply,
  isAdvancedSearchActive,
  isRadarFactoryDefaults,
  type MapBounds,
  type RadarFilters,
  type TransactionType,
} from './filters'
export { offerTransactionTypeMatches, radarCityMatches } from './listingFacts'
export { getTransactionBadge, offerMarkerAccent, radarPrivacyCircleStyle } from './looks'
export {
  approxKmPerPixel,
  clamp,
  distanceKm,
  formatRadiusLabel,
  hasFiniteCoords,
  NEARBY_OFFERS_RADIUS_KM,
  regionForMapBounds,
} from './mapArea'
export { type MapOffer, toMapOffer } from './mapOffer'
export { matchesRadarCalibration, passesRadarLocationGate, radarGeoRadiusLimitKm, radarMatchScore } from './match'
export { isBlockedMapOffer, isBlockedRawOffer, isMapOfferOwnedByUser, isRawOfferOwnedByUser } from './ownership'
export { getStrictDistrictsForCity, normalizeSearchText } from './placeNames'
export { pluralOffers, radarMatchesVerb } from './plurals'
export { type PropertyTypeFilter, radarPropertyTypeLabel, radarPropertyTypeMatchesFilter } from './propertyTypes'
export { keepRadarActivityInStep, stopRadarLiveActivity } from './radarLiveActivity'
export { findNewMatches, useRadarStore } from './radarStore'
