/*
 * Times one change of the calibration over 10,000 sample listings. The samples become map records
 * once, before the timed rounds, and every round then filters them all.
 */
import { makeSampleOffer } from '@/testing/sampleOffers'
import { type Bench, bestOfRounds } from '@/testing/bench'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from './filters'
import { toMapOffer } from './mapOffer'
import { matchesRadarCalibration } from './match'

const POLAND = { centerLat: 52, centerLng: 19.5, radiusKm: 600 }

/** Nothing is ruled out early: every listing gets its whole score. */
const calibrate = (maxPrice: number): RadarFilters => ({
  ...DEFAULT_RADAR_FILTERS,
  matchThreshold: 90,
  maxPrice,
  minArea: 60,
  minYear: 1995,
  requireBalcony: true,
  requireParking: true,
})

export const matchBenches: Bench[] = [
  {
    name: 'score and filter 10,000 listings for a changed calibration',
    run: () => {
      const listings = Array.from({ length: 10_000 }, (_, index) => toMapOffer(makeSampleOffer(index + 1)))
      // `toMapOffer` gives null for a sample without a position; this also narrows the type.
      const offers = listings.filter(offer => offer !== null)
      // The first round also reads the listings.
      const ms = bestOfRounds(round => {
        // The limit moves by 1 PLN a round, so no round repeats the calibration of the one before.
        const filters = calibrate(500_000 + round)
        return offers.filter(offer => matchesRadarCalibration(offer, filters, POLAND))
      })
      // At 60 frames a second this is about 16.7 ms.
      return { ms, yardstick: 'one frame of the screen', yardstickMs: 1000 / 60 }
    },
  },
]
