import { isOnMap, type Listing, type MapListing } from '@/domain/listing'
import { cosineBetween, cosineOfKm, makeSpot } from '@/domain/places'
import { type AdvancedFilters, isAdvancedSearchActive, prepareSearch } from '@/domain/search'
import { type MapPoint } from '@/platform/map'

import { NEARBY_OFFERS_RADIUS_KM } from '../map/mapArea'
import { sortListings } from './sortListings'

const none: readonly MapListing[] = []

/** Appends those listings of the second list that the first one doesn't contain. */
export function joinLists<Item extends Listing>(first: readonly Item[], second: readonly Item[]): readonly Item[] {
  if (second.length === 0) return first
  const knownIds = new Set(first.map(({ id }) => id))
  const missing = second.filter(({ id }) => !knownIds.has(id))
  return missing.length > 0 ? [...first, ...missing] : first
}

export function findFavorites(listings: readonly Listing[], favoriteIds: readonly number[]): readonly MapListing[] {
  if (favoriteIds.length === 0) return none
  const wanted = new Set(favoriteIds)
  return listings.filter(({ id }) => wanted.delete(id)).filter(isOnMap)
}

/** Keeps the order if the position is unknown. */
function nearestFirst(
  listings: readonly MapListing[],
  position: MapPoint | null,
  maxKm?: number,
): readonly MapListing[] {
  if (!position) return listings
  const here = makeSpot(position.latitude, position.longitude)
  const maxDistance = maxKm === undefined ? undefined : -cosineOfKm(maxKm)
  return sortListings(listings, ({ spot }) => -cosineBetween(here, spot), maxDistance)
}

export type ListView = 'MARKET' | 'MATCHES' | 'MINE' | 'FAVORITES'

type Choice = { view: ListView; search: AdvancedFilters; eurPlnRate: number; position: MapPoint | null }

/** Functions, so that only the lists of the current view are computed. */
type Sources = Record<'own' | 'others' | 'favorites' | 'matches', () => readonly MapListing[]>

/** Returns the listings for the map and the cards. */
export function chooseVisible({ view, search, eurPlnRate, position }: Choice, sources: Sources): readonly MapListing[] {
  if (view === 'MATCHES') return nearestFirst(sources.matches(), position)
  if (view === 'FAVORITES') return nearestFirst(sources.favorites(), position)
  if (view === 'MINE') return nearestFirst(sources.own(), position)

  const isWanted = prepareSearch(search, eurPlnRate)
  if (isAdvancedSearchActive(search)) return nearestFirst(sources.others().filter(isWanted), position)
  if (position) return nearestFirst(sources.others(), position, NEARBY_OFFERS_RADIUS_KM).filter(isWanted)
  return joinLists(sources.others().filter(isWanted), sources.favorites())
}
