import CloudOff from 'lucide-react-native/icons/cloud-off'
import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import MapPinOff from 'lucide-react-native/icons/map-pin-off'
import Radar from 'lucide-react-native/icons/radar'
import SearchX from 'lucide-react-native/icons/search-x'

import { failureText } from '@/core/api'
import { type TextKey, useI18n } from '@/core/i18n'
import { DEFAULT_ADVANCED_FILTERS, isAdvancedSearchActive } from '@/features/radar'
import { type IconGlyph } from '@/ui'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { type HomeListings, useHomeListings } from '../state/homeListings'
import { useHome, useHomeStore } from '../state/homeStore'

type Reason = { icon: IconGlyph; title: TextKey; text: TextKey; action: TextKey }

export type ListReason = {
  icon: IconGlyph
  title: string
  text: string
  action: string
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

function nameReason(listings: HomeListings, isSearching: boolean): ReasonName {
  const { view, failure, ownCount, favoriteCount, hasPosition } = listings
  if (failure) return 'failed'
  if (view === 'MATCHES') return 'matches'
  if (view === 'MINE') return ownCount > 0 ? 'mineOffMap' : 'mine'
  if (view === 'FAVORITES') return favoriteCount > 0 ? 'favoritesGone' : 'favorites'
  if (isSearching) return 'search'
  return hasPosition ? 'nearby' : 'market'
}

/** Why the list is as it is, and what leads on from there. */
export function useListReason(navigation: RadarHomeProps['navigation']): ListReason {
  const { t } = useI18n()
  const listings = useHomeListings()
  const isSearching = useHome(state => isAdvancedSearchActive(state.search))
  const store = useHomeStore()
  const waysOn: Record<ReasonName, () => void> = {
    failed: listings.reload,
    matches: store.showMarket,
    mine: () => navigation.navigate('Dodaj'),
    mineOffMap: () => navigation.navigate('Profil'),
    favorites: () => navigation.navigate('Radar'),
    favoritesGone: () => navigation.navigate('Radar'),
    search: () => store.applySearch(DEFAULT_ADVANCED_FILTERS),
    nearby: () => store.applySearch({ ...DEFAULT_ADVANCED_FILTERS, localityCountryCode: 'PL' }),
    market: () => navigation.navigate('Dodaj'),
  }
  const name = nameReason(listings, isSearching)
  const { icon, title, text, action } = reasons[name]
  const { failure, favoriteCount } = listings
  return {
    icon,
    title: t(title),
    text: failure ? failureText(failure) : t(text, { count: favoriteCount }),
    action: t(action),
    run: waysOn[name],
  }
}
