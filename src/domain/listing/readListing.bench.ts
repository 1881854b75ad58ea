import { type Bench, bestOfRounds } from '@/testing/bench'
import { makeSampleOffer } from '@/testing/samples'

import { readListings } from './readListing'

export const catalogueBenches: Bench[] = [
  {
    name: 'read a catalogue of 10,000 listings into records',
    run: () => {
      const answer = JSON.stringify(Array.from({ length: 10_000 }, (_, index) => makeSampleOffer(index + 1)))
      return {
        ms: bestOfRounds(() => readListings(JSON.parse(answer) as unknown[])),
        yardstick: 'JSON.parse of the same text',
        yardstickMs: bestOfRounds(() => JSON.parse(answer)),
      }
    },
  },
]
