import CloudOff from 'lucide-react-native/icons/cloud-off'
import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import MapPinOff from 'lucide-react-native/icons/map-pin-off'
import Radar from 'lucide-react-native/icons/radar'
import SearchX from 'lucide-react-native/icons/search-x'

import { type TextKey } from '@/core/i18n'
import { DEFAULT_ADVANCED_FILTERS } from '@/features/radar'
import { type IconGlyph } from '@/ui'

import { type RadarHome, type RadarHomeProps } from '../useRadarHome'

type Reason = { icon: IconGlyph; title: TextKey; text: TextKey; action: TextKey }

export type ListReason = Reason & {
  /** The action. */
  run: () => void
}

const reasons = {
  failed: {
    icon: CloudOff,
    title: 'common.failure.title',
    text: 'common.networkError',
    action: 'common.failure.retry',
  },
  matches: {
    icon: Radar,
    title: 'radar.home.reason.radarMatchesTitle',
    text: 'radar.home.reason.radarMatchesEmpty',
    action: 'radar.home.reason.all',
  },
  mine: {
    icon: House,
    title: 'radar.home.reason.mineTitle',
    text: 'radar.home.reason.mineEmptyDefault',
    action: 'radar.home.reason.add',
  },
  mineOffMap: {
    icon: House,
    title: 'radar.home.reason.mineTitle',
    text: 'radar.home.reason.mineEmptyNoLocation',
    action: 'radar.home.reason.profile',
  },
  favorites: {
    icon: Heart,
    title: 'radar.home.reason.favoritesTitle',
    text: 'radar.home.reason.favoritesEmptyDefault',
    action: 'radar.home.browseModeRadar',
  },
  favoritesGone: {
    icon: Heart,
    title: 'radar.home.reason.favoritesTitle',
    text: 'radar.home.reason.favoritesEmptyLoading',
    action: 'radar.home.browseModeRadar',
  },
  search: {
    icon: SearchX,
    title: 'radar.home.reason.filtersEmptyTitle',
    text: 'radar.home.galleryEmptyBody',
    action: 'radar.home.reason.reset',
  },
  nearby: {
    icon: MapPinOff,
    title: 'radar.home.reason.nearbyEmptyTitle',
    text: 'radar.home.reason.nearbyEmptySubtitle',
    action: 'radar.advancedSearch.allCitiesInCountry',
  },
  market: {
    icon: MapPinOff,
    title: 'radar.home.reason.databaseEmptyTitle',
    text: 'radar.home.reason.databaseEmptySubtitle',
    action: 'radar.home.reason.add',
  },
} satisfies Record<string, Reason>

type ReasonName = keyof typeof reasons

function nameReason(home: RadarHome): ReasonName {
  if (home.catalogLoadError) return 'failed'
  if (home.listView === 'MATCHES') return 'matches'
  if (home.listView === 'MINE') return home.ownOpenListingCount > 0 ? 'mineOffMap' : 'mine'
  if (home.listView === 'FAVORITES') return home.favoriteIds.length > 0 ? 'favoritesGone' : 'favorites'
  if (home.advancedFiltersActive) return 'search'
  return home.userLocation ? 'nearby' : 'market'
}

/** Why the list is as it is, and what leads on from there. */
export function explainList(home: RadarHome, navigation: RadarHomeProps['navigation']): ListReason {
  const waysOn: Record<ReasonName, () => void> = {
    failed: () => void home.loadCatalog(true),
    matches: () => home.setRadarMatchesFocus(false),
    mine: () => navigation.navigate('Dodaj'),
    mineOffMap: () => navigation.navigate('Profil'),
    favorites: () => navigation.navigate('Radar'),
    favoritesGone: () => navigation.navigate('Radar'),
    search: () => home.applySearch(DEFAULT_ADVANCED_FILTERS),
    nearby: () => home.applySearch({ ...DEFAULT_ADVANCED_FILTERS, localityCountryCode: 'PL' }),
    market: () => navigation.navigate('Dodaj'),
  }
  const name = nameReason(home)
  return { ...reasons[name], run: waysOn[name] }
}
