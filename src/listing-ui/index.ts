// Components and helpers for the first screen, and small ones. Larger components have an index of their own, so that
// they load with the pages that show them: `ownerVerification`, `page`, `person`, `photos`, `place` and `price`.
export { amenityFacts, amenityIcons, type Fact } from './facts/amenityFacts'
export {
  conditionFacts,
  conditionIcon,
  figureIcons,
  formatFloorStat,
  formatFloorSummary,
  heatingOptions,
  propertyTypeFacts,
  propertyTypeIcon,
} from './facts/propertyFacts'
export { HeartSwitch } from './HeartSwitch'
export { ListingRow } from './ListingRow'
export { listingHeadline, listingSizes } from './listingTexts'
export { StatusLight } from './StatusLight'
export { TransactionBadge } from './TransactionBadge'
export { transactionLook } from './transactionLook'
