export { findOfferById } from './findListing'
export * from './offerUpdates'
export * from './publicOffers'
