/*
 * Sorts the catalogue's listings that are on the map into the three tabs of the old radar. Filters
 * come from the caller, the rest from shared hooks, and a change in what a list depends on
 * rebuilds all three.
 */
import { useMemo } from 'react'

import { useAuthStore } from '@/core/session'
import { useCatalogue } from '@/data/catalogue'
import { useFavoriteIds } from '@/data/favorites'
import { useMoneyContext } from '@/data/money'
import { isOnMap, type MapListing } from '@/domain/listing'

import { type RadarFilters } from '../matching/filters'
import { matchesFilters } from './legacyFilters'

/** Radar matches, favorites and the user's own listings. */
export type LegacyTab = 'ALL' | 'FAV' | 'MINE'

export type LegacyLists = Record<LegacyTab, readonly MapListing[]>

export function useLegacyLists(filters: RadarFilters) {
  const { data: catalogue } = useCatalogue()
  const favoriteIds = useFavoriteIds()
  const userId = useAuthStore(state => state.user?.id)
  const { rate } = useMoneyContext()

  // Kept apart from the lists, so that moving a filter doesn't go through the whole catalogue for
  // positions again.
  const onMap = useMemo(() => (catalogue ?? []).filter(isOnMap), [catalogue])
  // Only ALL obeys the filters. MINE stays empty while nobody is signed in.
  const lists = useMemo<LegacyLists>(
    () => ({
      ALL: onMap.filter(listing => matchesFilters(listing, filters, rate)),
      FAV: onMap.filter(({ id }) => favoriteIds.includes(id)),
      MINE: onMap.filter(({ ownerIds }) => userId !== undefined && ownerIds.includes(userId)),
    }),
    [onMap, filters, rate, favoriteIds, userId],
  )
  return {
    lists,
    // For filters that aren't applied yet: the same test and rate as in ALL, so the number is the
    // length ALL would have with them.
    countMatches: (wanted: RadarFilters) => onMap.filter(listing => matchesFilters(listing, wanted, rate)).length,
  }
}
