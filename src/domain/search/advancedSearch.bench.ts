/*
 * Times `countSearch` over 10,000 sample listings, once with a full set of filters and once with a
 * growing search text. Each bench reports its best round beside a yardstick of 16 ms.
 */
import { readListings } from '@/domain/listing'
import { type Bench, bestOfRounds } from '@/testing/bench'
import { makeSampleOffer } from '@/testing/fixtures'

import { countSearch } from './advancedSearch'
import { type AdvancedFilters, DEFAULT_ADVANCED_FILTERS } from './filters'

/** The worst case: nearly every listing is compared with every filter. */
const search = (maxPrice: number): AdvancedFilters => ({
  ...DEFAULT_ADVANCED_FILTERS,
  localityCountryCode: 'PL',
  city: 'Warszawa',
  districts: ['Mokotów'],
  priceCurrency: 'EUR',
  maxPrice,
  minArea: 20,
  minRooms: 1,
})

export const searchBenches: Bench[] = [
  {
    name: 'count 10,000 listings for all choices of the search sheet',
    run: () => {
      // Built outside `bestOfRounds`, so reading the listings is not part of the measured time.
      // The maximum price depends on the round, so the filters do too.
      const listings = readListings(Array.from({ length: 10_000 }, (_, index) => makeSampleOffer(index + 1)))
      return {
        ms: bestOfRounds(round => countSearch(listings, search(400_000 + round), 4.3)),
        yardstick: 'most it should be where nothing is compiled',
        yardstickMs: 16,
      }
    },
  },
  {
    name: 'the same for a street that somebody types, letter by letter',
    run: () => {
      const listings = readListings(Array.from({ length: 10_000 }, (_, index) => makeSampleOffer(index + 1)))
      // Without districts, the typed text alone narrows the place within the country. It starts as
      // "Mokotó" in a round 0 and is complete from round 7 on.
      const typed = { ...search(400_000), districts: [] }
      return {
        ms: bestOfRounds(round => countSearch(listings, { ...typed, city: 'Mokotów Długa'.slice(0, 6 + round) }, 4.3)),
        yardstick: 'most it should be where nothing is compiled',
        yardstickMs: 16,
      }
    },
  },
]
