export { ChipRow, type ChipRowProps } from './ChipRow'
export { LocationMap, type LocationMapProps } from './LocationMap'
export { PlaceChoice, type PlaceChoiceProps } from './PlaceChoice'
export { PolandScopeNote } from './PolandScopeNote'
