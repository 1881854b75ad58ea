import { normalizeFavoriteIds } from '@/data/favourites'
import { readId } from '@/domain/listing'
import {
  type AdvancedFilters,
  distanceKm,
  isAdvancedSearchActive,
  isBlockedMapOffer,
  isMapOfferOwnedByUser,
  type MapOffer,
  NEARBY_OFFERS_RADIUS_KM,
  offerMatchesAdvancedFilters,
} from '@/features/radar'
import { type MapPoint } from '@/platform/map'

type Offers = readonly MapOffer[]

type Viewer = { userId: number | undefined; blockedIds: ReadonlySet<number> }

/** The user's own listings of the catalogue, and those that only he is told of. */
export function findOwnListings(
  catalogOffers: Offers,
  ownListingOffers: Offers,
  { userId, blockedIds }: Viewer,
): Offers {
  const inCatalogue = catalogOffers.filter(offer => isMapOfferOwnedByUser(offer, userId))
  return joinLists(inCatalogue, ownListingOffers).filter(offer => !isBlockedMapOffer(offer, blockedIds))
}

/** Of the second list only what the first one doesn't hold. */
function joinLists(first: Offers, second: Offers): MapOffer[] {
  const knownIds = new Set(first.map(offer => readId(offer.id)))
  return [...first, ...second.filter(offer => !knownIds.has(readId(offer.id)))]
}

/** What the market offers to the user: nothing of his own, and nothing of those whom he blocked. */
export const findOtherOffers = (catalogOffers: Offers, { userId, blockedIds }: Viewer): Offers =>
  catalogOffers.filter(offer => !isBlockedMapOffer(offer, blockedIds) && !isMapOfferOwnedByUser(offer, userId))

export function findFavoriteOffers(
  catalogOffers: Offers,
  extraFavoriteOffers: Offers,
  favoriteIds: readonly number[],
  blockedIds: ReadonlySet<number>,
): Offers {
  const wanted = new Set<number | null>(normalizeFavoriteIds(favoriteIds))
  const fromCatalogue = catalogOffers.filter(offer => !isBlockedMapOffer(offer, blockedIds))
  return [...fromCatalogue, ...extraFavoriteOffers].filter(offer => wanted.delete(readId(offer.id)))
}

/** Of the favourites, those that the catalogue doesn't hold. */
export function findMissingIds(favoriteIds: readonly number[], catalogOffers: Offers): number[] {
  const knownIds = new Set(catalogOffers.map(offer => readId(offer.id)))
  return normalizeFavoriteIds(favoriteIds).filter(id => !knownIds.has(id))
}

/** Without a known location the order stays. */
function nearestFirst(offers: Offers, location: MapPoint | null, maxKm = Infinity): Offers {
  if (!location) return offers
  return offers
    .map(offer => ({ offer, km: distanceKm(location.latitude, location.longitude, offer.lat, offer.lng) }))
    .filter(({ km }) => km <= maxKm)
    .sort((a, b) => a.km - b.km)
    .map(({ offer }) => offer)
}

export type ListView = 'MARKET' | 'MATCHES' | 'MINE' | 'FAVORITES'

type Choice = { view: ListView; filters: AdvancedFilters; eurPlnRate: number; userLocation: MapPoint | null }

type Lists = { ownListings: Offers; otherOffers: Offers; favoriteOffers: Offers; radarMatches: Offers }

/** The listings that stand on the map and as cards. */
export function chooseVisibleOffers({ view, filters, eurPlnRate, userLocation }: Choice, lists: Lists): Offers {
  if (view === 'MATCHES') return nearestFirst(lists.radarMatches, userLocation)
  if (view === 'FAVORITES') return nearestFirst(lists.favoriteOffers, userLocation)
  if (view === 'MINE') return nearestFirst(lists.ownListings, userLocation)

  const found = lists.otherOffers.filter(offer => offerMatchesAdvancedFilters(offer, filters, eurPlnRate))
  if (isAdvancedSearchActive(filters)) return nearestFirst(found, userLocation)
  if (userLocation) return nearestFirst(found, userLocation, NEARBY_OFFERS_RADIUS_KM)
  return joinLists(found, lists.favoriteOffers)
}
