export { LocationMap, type LocationMapProps } from './LocationMap'
export { PlaceChoice, type PlaceChoiceProps } from './PlaceChoice'
