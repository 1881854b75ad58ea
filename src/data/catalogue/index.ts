export { findOfferById, isOnMarket, useOwnListings } from './everyListing'
export { loadCatalogue } from './loadCatalogue'
export { type MarketLists, useCatalogue, useMarket } from './useCatalogue'
