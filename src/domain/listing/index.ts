export * from './amenities'
export { describeMarket, updateGeneratedText, formatPlainAmount } from './describedHome'
export { linesWithHouseNumber, publicStreet } from './describedPlace'
export * from './labels'
export {
  type ClosingNotice,
  describeClosing,
  getOfferLifecycleState,
  isOfferClosed,
  isOfferNewListing,
  type OfferClosingReason,
  type OfferLifecycleState,
} from './lifecycle'
export * from './listing'
export * from './listingDetails'
export * from './offer'
export * from './ownListing'
export * from './photoLists'
export * from './publication'
export * from './readListing'
export * from './reservation'
export * from './statusGroup'
export * from './transaction'
