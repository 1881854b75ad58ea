import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import LayoutGrid from 'lucide-react-native/icons/layout-grid'
import MapPin from 'lucide-react-native/icons/map-pin'
import Radio from 'lucide-react-native/icons/radio'
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal'

import { type TextKey } from '@/core/i18n'
import { type AnyColor, type IconGlyph } from '@/ui'

import { type ListView } from '../state/chooseListings'

type ReasonText = TextKey extends infer Key ? (Key extends `radar.home.reason.${infer Name}` ? Name : never) : never

/** Next steps, named after the keys of their texts. */
export type Way = 'calibrate' | 'all' | 'add' | 'profile' | 'filter' | 'change' | 'reset'

const reason = (icon: IconGlyph, color: AnyColor, title: ReasonText, text: ReasonText, ...ways: Way[]) => ({
  icon,
  color,
  title: `radar.home.reason.${title}` satisfies TextKey,
  text: `radar.home.reason.${text}` satisfies TextKey,
  ways,
})

const reasons = {
  matches: reason(Radio, 'accent', 'radarMatchesTitle', 'radarMatchesSubtitle', 'all'),
  noMatches: reason(Radio, 'accent', 'radarMatchesTitle', 'radarMatchesEmpty', 'calibrate', 'all'),
  mine: reason(House, 'accent', 'mineTitle', 'mineSubtitle'),
  noneMine: reason(House, 'accent', 'mineTitle', 'mineEmptyDefault', 'add'),
  mineOffMap: reason(House, 'accent', 'mineTitle', 'mineEmptyNoLocation', 'profile'),
  favorites: reason(Heart, '#F777B2', 'favoritesTitle', 'favoritesSubtitle'),
  noFavorites: reason(Heart, '#F777B2', 'favoritesTitle', 'favoritesEmptyDefault'),
  favoritesGone: reason(Heart, '#F777B2', 'favoritesTitle', 'favoritesEmptyLoading'),
  found: reason(SlidersHorizontal, 'accent', 'filtersActiveTitle', 'filtersActiveSubtitle', 'change'),
  notFound: reason(SlidersHorizontal, 'accent', 'filtersEmptyTitle', 'filtersEmptySubtitle', 'reset'),
  nearby: reason(MapPin, 'accent', 'nearbyActiveTitle', 'nearbyActiveSubtitle', 'filter'),
  notNearby: reason(MapPin, 'accent', 'nearbyEmptyTitle', 'nearbyEmptySubtitle', 'filter'),
  market: reason(LayoutGrid, 'textMuted', 'allOffersTitle', 'allOffersSubtitle', 'filter'),
  noMarket: reason(LayoutGrid, 'textMuted', 'databaseEmptyTitle', 'databaseEmptySubtitle', 'add'),
}

type Facts = {
  view: ListView
  isEmpty: boolean
  isSearching: boolean
  hasPosition: boolean
  ownCount: number
  favoriteCount: number
}

/** Returns the reason why a list is empty, or has these listings. */
export function explainList({ view, isEmpty, isSearching, hasPosition, ownCount, favoriteCount }: Facts) {
  const either = (full: keyof typeof reasons, empty: keyof typeof reasons) => reasons[isEmpty ? empty : full]
  if (view === 'MATCHES') return either('matches', 'noMatches')
  if (view === 'MINE') return either('mine', ownCount > 0 ? 'mineOffMap' : 'noneMine')
  if (view === 'FAVORITES') return either('favorites', favoriteCount > 0 ? 'favoritesGone' : 'noFavorites')
  if (isSearching) return either('found', 'notFound')
  return hasPosition ? either('nearby', 'notNearby') : either('market', 'noMarket')
}
