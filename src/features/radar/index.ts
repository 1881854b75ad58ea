export { type AdvancedSearchScope, prepareSearch } from './advancedSearch'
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
} from './filters'
export { approxKmPerPixel, clamp, formatRadiusLabel, NEARBY_OFFERS_RADIUS_KM, regionForMapBounds } from './mapArea'
export { prepareCalibration, radarGeoRadiusLimitKm } from './match'
export { getStrictDistrictsForCity } from './placeNames'
export { pluralOffers, radarMatchesVerb } from './plurals'
export { type PropertyTypeFilter } from './propertyTypes'
export { keepRadarActivityInStep, stopRadarLiveActivity } from './radarLiveActivity'
export { findNewMatches, useRadarStore } from './radarStore'
export { useRadarWatch } from './useRadarWatch'
