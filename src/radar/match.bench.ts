/*
 * Measures how long `matchesRadarCalibration` takes over a large set of sample listings, and
 * reports the fastest round beside the length of a frame, about 16.7 ms.
 */
import { makeSampleOffer } from '@/domain/sampleOffers'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from './filters'
import { toMapOffer } from './mapOffer'
import { matchesRadarCalibration } from './match'

const ROUNDS = 7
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

/**
 * Suits synchronous work only: a promise would be timed just until it is returned.
 */
function measure(work: () => unknown): number {
  const start = performance.now()
  work()
  return performance.now() - start
}

export const benches: { name: string; run: () => { ms: number; yardstick: string; yardstickMs: number } }[] = [
  {
    name: 'score and filter 10,000 listings for a changed calibration',
    run: () => {
      const listings = Array.from({ length: 10_000 }, (_, index) => toMapOffer(makeSampleOffer(index + 1)))
      // `toMapOffer` can give null, and such listings are dropped before the clock starts.
      const offers = listings.filter(offer => offer !== null)
      const rounds = Array.from({ length: ROUNDS }, (_, round) => {
        // Every round gets its own maximum price, from 500,000 to 500,006, so no round can reuse a
        // result kept for an earlier calibration.
        const filters = calibrate(500_000 + round)
        return measure(() => offers.filter(offer => matchesRadarCalibration(offer, filters, POLAND)))
      })
      // The first round also reads the listings, and others may have been disturbed.
      return { ms: Math.min(...rounds), yardstick: 'one frame of the screen', yardstickMs: 1000 / 60 }
    },
  },
]
