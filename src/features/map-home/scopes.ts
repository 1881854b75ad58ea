export type FavoritesScope = 'MINE' | 'FAVORITES'

/** The colour of each half of the favourites view. */
export const scopeColors: Record<FavoritesScope, string> = { MINE: '#10b981', FAVORITES: '#F777B2' }
