import { type MapListing, readListing } from '@/domain/listing'
import { DEFAULT_ADVANCED_FILTERS } from '@/domain/search'

import { chooseVisible, findFavorites, joinLists, type ListView } from './chooseListings'

const HERE = { latitude: 52, longitude: 21 }
const KM = 1 / 111.195

const at = (km: number, id: number, fields: object = {}) =>
  readListing({ id, userId: 1, transactionType: 'SELL', lat: 52 + km * KM, lng: 21, ...fields }) as MapListing

const others = [
  at(24.9, 1),
  at(3, 2),
  at(25.1, 3),
  at(1, 4, { transactionType: 'RENT' }),
  at(900, 8, { transactionType: 'RENT' }),
]
const own = [at(2, 5)]
const favorites = findFavorites([...others, ...own, at(10, 20), at(10, 21)], [8, 5, 20, 2])

const sources = {
  others: () => others,
  own: () => joinLists(own, [at(50, 10), at(2, 5)]),
  favorites: () => favorites,
  matches: () => others.filter(({ spot }) => spot.lat > 52.1),
}
const rent = { ...DEFAULT_ADVANCED_FILTERS, transactionType: 'RENT' as const }

test.each<[string, ListView, typeof HERE | null, Partial<typeof rent>, number[]]>([
  ['shows listings for sale within 25 km of the user', 'MARKET', HERE, {}, [2, 1]],
  [
    'shows all listings for sale, and the favorites, if the position is unknown',
    'MARKET',
    null,
    {},
    [1, 2, 3, 8, 5, 20],
  ],
  ['a search has no distance limit', 'MARKET', HERE, rent, [4, 8]],
  ["a search doesn't add the favorites", 'MARKET', null, rent, [4, 8]],
  ['shows the matches, nearest first', 'MATCHES', HERE, {}, [1, 3, 8]],
  ['shows own listings without duplicates', 'MINE', HERE, {}, [5, 10]],
  ['shows all favorites regardless of the search', 'FAVORITES', null, rent, [2, 8, 5, 20]],
])('%s', (_, view, position, filters, expected) => {
  const choice = { view, position, search: { ...DEFAULT_ADVANCED_FILTERS, ...filters }, eurPlnRate: 4 }
  expect(chooseVisible(choice, sources).map(({ id }) => id)).toEqual(expected)
})
