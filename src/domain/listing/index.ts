export * from './amenities'
export * from './labels'
export {
  type ClosingNotice,
  describeClosing,
  getOfferLifecycleState,
  isOfferClosed,
  isOfferNewListing,
  OFFER_NEW_LISTING_WINDOW_MS,
  type OfferClosingReason,
  type OfferLifecycleState,
  readLifecycle,
  resolveOfferActivationMs,
} from './lifecycle'
export * from './listing'
export * from './listingDetails'
export * from './offer'
export * from './readListing'
export * from './statusGroup'
export * from './transaction'
