export { loadFavorites, toggleFavorite } from './favouriteStore'
export { useFavoriteIds, useFavouriteSync, useIsFavorite } from './useFavourites'
