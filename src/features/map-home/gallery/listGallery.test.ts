import { type MapListing, readListing } from '@/domain/listing'

import { type GalleryChoice, WHOLE_GALLERY } from './galleryChoice'
import { listGallery } from './listGallery'

const listings = [
  { id: 1, transactionType: 'SELL', propertyType: 'FLAT', price: 500_000, area: 50, createdAt: '2025-01-03' },
  { id: 2, transactionType: 'RENT', propertyType: 'COMMERCIAL', price: 3000, area: 90, createdAt: '2025-01-05' },
  {
    id: 3,
    transactionType: 'sell',
    propertyType: 'PREMISES',
    price: 150_000,
    priceCurrency: 'EUR',
    lat: 52.5,
    lng: 13.4,
  },
  { id: 4, propertyType: 'PLOT', area: 900, publishedAt: '2025-01-04', createdAt: '2024-01-01', lat: 52.01 },
].map(fields => readListing({ lat: 52.3, lng: 21, ...fields }) as MapListing)

test.each<[string, Partial<GalleryChoice>, number[]]>([
  ['sorts the newest first, with undated listings last', {}, [2, 4, 1, 3]],
  [
    'sorts the cheapest first, in one currency, with unpriced listings before them',
    { sort: 'PRICE_ASC' },
    [4, 2, 1, 3],
  ],
  ['sorts the most expensive first', { sort: 'PRICE_DESC' }, [3, 1, 2, 4]],
  ['sorts the largest first', { sort: 'AREA_DESC' }, [4, 2, 1, 3]],
  ['sorts the nearest first', { sort: 'NEAREST' }, [4, 1, 2, 3]],
  ['the filter for sale excludes listings without a transaction type', { transaction: 'SELL' }, [1, 3]],
  ['finds premises under both names of their type', { property: 'PREMISES' }, [2, 3]],
  ['shows only listings abroad', { country: 'ABROAD' }, [3]],
])('%s', (_, choice, expected) => {
  const shown = listGallery(listings, { ...WHOLE_GALLERY, ...choice }, 4, { latitude: 52, longitude: 21 })
  expect(shown.map(({ id }) => id)).toEqual(expected)
})
