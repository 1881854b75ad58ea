export { knownListing, replaceKnownListing } from './knownListing'
export { loadCatalogue } from './loadCatalogue'
export { useCatalogue, useMarket } from './useCatalogue'
export { isOnMarket, useOwnListings } from './useOwnListings'
