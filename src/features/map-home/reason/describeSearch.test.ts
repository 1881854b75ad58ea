import { t } from '@/core/i18n'
import { type AdvancedFilters, DEFAULT_ADVANCED_FILTERS } from '@/domain/search'

import { describeSearch } from './describeSearch'

const area = { centerLat: 50, centerLng: 20, radiusKm: 3 }

test.each<[Partial<AdvancedFilters>, string]>([
  [
    {
      transactionType: 'RENT',
      propertyType: 'COMMERCIAL',
      city: 'Warszawa ',
      districts: ['Mokotów', 'Wola'],
      minPrice: 300_000,
      maxPrice: 1_200_000,
      minArea: 40,
      minRooms: 2,
    },
    'Wynajem · Lokal · Warszawa · Mokotów +1 · od 300 tys. zł do 1.2 mln zł · od 40 m² · od 2 pok.',
  ],
  [{ minPrice: 999, maxPrice: 12_500_000, priceCurrency: 'EUR' }, 'Sprzedaż · od 999 € do 13 mln €'],
  [{ locationMode: 'MAP', mapBounds: area }, 'Sprzedaż · Wybrany obszar · promień 3.0 km'],
])('describes the search %j as "%s"', (fields, expected) => {
  expect(describeSearch({ ...DEFAULT_ADVANCED_FILTERS, ...fields }, t)).toBe(expected)
})
