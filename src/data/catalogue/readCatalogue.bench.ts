import { type Bench, bestOfRounds } from '@/testing/bench'
import { makeSampleOffer } from '@/testing/samples'

import { readCatalogue } from './readCatalogue'

const LISTINGS = 10_000

/** An answer after so many listings have been looked at once more; each round gives another one. */
const makeAnswer = (round: number, seen: number) =>
  JSON.stringify({
    success: true,
    offers: Array.from({ length: LISTINGS }, (_, index) =>
      makeSampleOffer(index + 1, index < seen ? { views: 1000 + round } : {}),
    ),
  })

const readAgain = (name: string, seen: number): Bench => ({
  name: `read a catalogue of 10,000 listings, compared with the last one: ${name}`,
  run: () => {
    const answers = Array.from({ length: 8 }, (_, round) => makeAnswer(round, seen))
    readCatalogue(answers.pop()!)
    return {
      ms: bestOfRounds(round => readCatalogue(answers[round]!)),
      yardstick: 'JSON.parse of the same text',
      yardstickMs: bestOfRounds(round => JSON.parse(answers[round]!)),
    }
  },
})

export const catalogueBenches: Bench[] = [
  readAgain('one view more', 1),
  readAgain('another text for each listing', LISTINGS),
]
