import { type Theme, withAlpha } from '@/ui'

import { type FavoritesScope, scopeColors, scopeInk } from '../scopes'

const tinted = {
  MINE: { light: 'rgba(232, 250, 242, 0.96)', dark: 'rgba(14, 44, 34, 0.94)' },
  FAVORITES: { light: 'rgba(255, 236, 246, 0.96)', dark: 'rgba(58, 20, 40, 0.94)' },
}

/** Colours of the elements over the map: neutral in the radar's tab, tinted in the favorites tab. */
export function cardLook(theme: Theme, scope: FavoritesScope | null) {
  const { isDark, mode, colors } = theme
  if (!scope) {
    return {
      card: {
        backgroundColor: isDark ? 'rgba(28, 28, 30, 0.85)' : 'rgba(255, 255, 255, 0.9)',
        borderColor: colors.border,
      },
      price: colors.text,
      fact: colors.textMuted,
      factGround: colors.fill,
    }
  }
  const color = scopeColors[scope]
  const ink = scopeInk(scope, theme)
  return {
    card: { backgroundColor: tinted[scope][mode], borderColor: withAlpha(color, 0.5) },
    price: ink,
    fact: ink,
    factGround: withAlpha(color, 0.14),
  }
}
