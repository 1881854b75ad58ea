import CloudOff from 'lucide-react-native/icons/cloud-off'

import { failureText } from '@/core/api'
import { pluralNew, pluralOffers, radarMatchesVerb, useI18n } from '@/core/i18n'
import { openSignIn } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { isAdvancedSearchActive } from '@/domain/search'
import { openCalibration } from '@/features/radar'
import { type AnyColor, type IconGlyph } from '@/ui'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { useHomeListings } from '../state/homeListings'
import { useHome, useHomeStore } from '../state/homeStore'
import { describeSearch } from './describeSearch'
import { explainList, type Way } from './reasons'

type ListReason = {
  icon: IconGlyph
  color: AnyColor
  title: string
  text: string
  /** Next steps, the most likely one first. */
  ways: readonly { title: string; run: () => void }[]
}

/** Returns why the list shows these listings, or none, and what the user can do. */
export function useListReason(navigation: RadarHomeProps['navigation']): ListReason {
  const { t } = useI18n()
  const { view, visible, failure, ownCount, favoriteCount, reload } = useHomeListings()
  const search = useHome(state => state.search)
  const hasPosition = useHome(state => state.position !== null)
  const newIds = useHome(state => state.newMatchIds)
  const store = useHomeStore()
  const isGuest = useAuthStore(state => state.user === null)

  const isEmpty = visible.length === 0
  if (isEmpty && failure) {
    const retry = { title: t('common.failure.retry'), run: () => void reload() }
    const text = failureText(failure)
    return { icon: CloudOff, color: 'warning', title: t('common.failure.title'), text, ways: [retry] }
  }

  const openSheet = () => store.changeSheet({ isOpen: true })
  const runs: Record<Way, () => void> = {
    calibrate: () => openCalibration('radar'),
    all: store.showMarket,
    add: () => navigation.navigate('Dodaj'),
    profile: () => navigation.navigate('Profil'),
    filter: openSheet,
    change: openSheet,
    reset: store.resetSearch,
  }
  const isSearching = view === 'MARKET' && isAdvancedSearchActive(search)
  const reason = explainList({ view, isEmpty, isSearching, hasPosition, ownCount, favoriteCount })
  const count = isEmpty ? favoriteCount : visible.length
  const newCount = view === 'MATCHES' ? visible.filter(({ id }) => newIds.includes(id)).length : 0
  const ways = reason.ways.map(way => ({ title: t(`radar.home.reason.${way}`), run: runs[way] }))
  // After signing out, users might think that their listings and favorites are lost.
  if (isGuest && isEmpty && (view === 'MINE' || view === 'FAVORITES')) {
    ways.unshift({ title: t('auth.login'), run: () => openSignIn({ name: 'Ulubione' }) })
  }
  return {
    icon: reason.icon,
    color: isSearching && search.transactionType === 'RENT' ? 'info' : reason.color,
    title: t(reason.title),
    text: t(reason.text, {
      count,
      offers: pluralOffers(count),
      verb: radarMatchesVerb(count),
      newSuffix: newCount > 0 ? ` · ${newCount} ${pluralNew(newCount)}` : '',
      details: isSearching ? describeSearch(search, t) : '',
    }),
    ways,
  }
}
