import { type Theme } from '@/ui'

export type FavoritesScope = 'MINE' | 'FAVORITES'

/** The colour of each half of the favorites view. */
export const scopeColors: Record<FavoritesScope, string> = { MINE: '#10b981', FAVORITES: '#F777B2' }

/** Colours for texts, which must also be readable on a light background. */
export const scopeInk = (scope: FavoritesScope, { isDark }: Theme): string =>
  scope === 'MINE' ? 'accent' : isDark ? '#F777B2' : '#a82e6a'

const glassTints = {
  MINE: { light: 'rgba(214, 246, 232, 0.9)', dark: 'rgba(20, 60, 48, 0.62)' },
  FAVORITES: { light: 'rgba(255, 210, 234, 0.9)', dark: 'rgba(90, 24, 56, 0.62)' },
}

/** Background of the glass buttons over the map. */
export const glassTint = (scope: FavoritesScope | null, { mode }: Theme): string =>
  scope ? glassTints[scope][mode] : 'glass'
