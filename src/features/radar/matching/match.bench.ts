/*
 * Times what a changed calibration costs: preparing it once and holding it against 10,000
 * listings.
 */
import { readListings } from '@/domain/listing'
import { type Bench, bestOfRounds } from '@/testing/bench'
import { makeSampleOffer } from '@/testing/fixtures'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from './filters'
import { prepareCalibration } from './match'

/**
 * With a threshold of 90 the area reaches 720 km from this centre, and up to 600 km the location
 * scores in full.
 */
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
      // Read before the timed rounds, so that they measure only the preparation and the scoring.
      const listings = readListings(Array.from({ length: 10_000 }, (_, index) => makeSampleOffer(index + 1)))
      return {
        ms: bestOfRounds(round => listings.filter(prepareCalibration(calibrate(500_000 + round), POLAND))),
        yardstick: 'most it should be where nothing is compiled',
        yardstickMs: 5,
      }
    },
  },
]
