export { ChipRow } from './ChipRow'
export { LocationMap } from './LocationMap'
export { PlaceChoice } from './PlaceChoice'
export { PolandScopeNote } from './PolandScopeNote'
