import { DEFAULT_ADVANCED_FILTERS, type MapOffer, toMapOffer } from '@/features/radar'

import {
  chooseVisibleOffers,
  findFavoriteOffers,
  findMissingIds,
  findOtherOffers,
  findOwnListings,
  type ListView,
} from './offerLists'

const ME = 7
const BLOCKED = 9
const HERE = { latitude: 52, longitude: 21 }
const KM = 1 / 111.195

const at = (km: number, id: number, fields: object = {}) =>
  toMapOffer({ id, userId: 1, transactionType: 'SELL', lat: 52 + km * KM, lng: 21, ...fields })!

const catalogue = [
  at(24.9, 1),
  at(3, 2),
  at(25.1, 3),
  at(1, 4, { transactionType: 'RENT' }),
  at(2, 5, { userId: ME }),
  at(1, 6, { ownerId: BLOCKED, userId: null }),
  at(900, 8, { transactionType: 'RENT' }),
]
const viewer = { userId: ME, blockedIds: new Set([BLOCKED]) }
const favoriteIds = [8, 6, 5, 20, 2]

const otherOffers = findOtherOffers(catalogue, viewer)
const lists = {
  otherOffers,
  ownListings: findOwnListings(catalogue, [at(50, 10, { userId: ME }), at(2, 5, { userId: ME })], viewer),
  favoriteOffers: findFavoriteOffers(catalogue, [at(10, 20), at(10, 21)], favoriteIds, viewer.blockedIds),
  radarMatches: otherOffers.filter(({ lat }) => lat > 52.1),
}
const idsOf = (offers: readonly MapOffer[]) => offers.map(({ id }) => id)
const rent = { ...DEFAULT_ADVANCED_FILTERS, transactionType: 'RENT' as const }

test.each<[string, ListView, typeof HERE | null, Partial<typeof rent>, number[]]>([
  ['near the user: what is for sale within 25 km', 'MARKET', HERE, {}, [2, 1]],
  ['without a position: all that is for sale, and the favourites', 'MARKET', null, {}, [1, 2, 3, 5, 8, 20]],
  ['a search reaches any distance', 'MARKET', HERE, rent, [4, 8]],
  ['a search leaves the favourites out', 'MARKET', null, rent, [4, 8]],
  ['the matches, nearest first', 'MATCHES', HERE, {}, [1, 3, 8]],
  ['own listings, each once', 'MINE', HERE, {}, [5, 10]],
  ['favourites of any kind, but for blocked owners', 'FAVORITES', null, rent, [2, 5, 8, 20]],
])('%s', (_, view, userLocation, filters, expected) => {
  const choice = { view, userLocation, filters: { ...DEFAULT_ADVANCED_FILTERS, ...filters }, eurPlnRate: 4 }
  expect(idsOf(chooseVisibleOffers(choice, lists))).toEqual(expected)
})

test('favourites outside of the catalogue are looked for; guests own nothing', () => {
  expect(findMissingIds([...favoriteIds, 20], catalogue)).toEqual([20])
  expect(findOwnListings(catalogue, [], { ...viewer, userId: undefined })).toEqual([])
})
