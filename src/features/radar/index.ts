export { answerAreaRequest, openCalibration, useAreaRequest } from './calibration/calibrationFlow'
export { CalibrationLayers, RadarCalibration } from './calibration/CalibrationLayers'
export { PolandScopeNote } from './controls/PolandScopeNote'
export { countSearch, prepareSearch, type SearchCounts } from './matching/advancedSearch'
export {
  type AdvancedFilters,
  DEFAULT_ADVANCED_FILTERS,
  DEFAULT_RADAR_FILTERS,
  isAdvancedLocationReadyForApply,
  isAdvancedSearchActive,
  type MapBounds,
} from './matching/filters'
export {
  approxKmPerPixel,
  clamp,
  formatRadiusLabel,
  NEARBY_OFFERS_RADIUS_KM,
  regionForMapBounds,
} from './matching/mapArea'
export { getStrictDistrictsForCity } from './matching/placeNames'
export { pluralNew, pluralOffers, radarMatchesVerb } from './matching/plurals'
export { type PropertyTypeFilter } from './matching/propertyTypes'
export { findNewMatches, useRadarStore, useShownCalibration } from './state/radarStore'
export { buildRadarActiveScopeLine } from './state/scopeTexts'
export { logAdvancedMapSearch } from './state/searchLog'
export { useRadarWatch } from './state/useRadarWatch'
export { keepRadarActivityInStep, stopRadarLiveActivity } from './summary/radarLiveActivity'
export { useMatchPushTaps } from './summary/useMatchPushTaps'
