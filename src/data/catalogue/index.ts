export { knownListing } from './knownListing'
export { loadCatalogue } from './loadCatalogue'
export { type MarketLists, useCatalogue, useMarket } from './useCatalogue'
export { isOnMarket, useOwnListings } from './useOwnListings'
