import { shareRecordsById } from '@/core/query/structuralSharing'
import { type Listing, readListing } from '@/domain/listing'
import { type Bench, bestOfRounds } from '@/testing/bench'
import { makeSampleOffer } from '@/testing/fixtures'

import { type CachedMarket, emptyCachedMarket, listOpen, mergeCatalogueResponse } from './cachedMarket'
import { readCatalogueAnswer } from './readCatalogueAnswer'

const SLICE = 1000

const makeOffers = (count: number, first = 1) =>
  Array.from({ length: count }, (_, index) => makeSampleOffer(first + index))

/** A delta-sync response, without empty fields and descriptions. */
const writeSlice = (offers: readonly object[], hasMore: boolean) =>
  JSON.stringify({ startsAnew: false, hasMore, mark: 'mark', offers }, (name, value: unknown) =>
    value === null || (value === false && name !== 'hasMore' && name !== 'startsAnew') || name === 'description'
      ? undefined
      : value,
  )

function readSlice(known: CachedMarket, text: string): CachedMarket {
  const answer = readCatalogueAnswer(JSON.parse(text))!
  return mergeCatalogueResponse(known, answer, answer.offers.map(readListing))
}

const readNewMarket: Bench = {
  name: 'read a catalogue of 10,000 listings in slices, all of them new',
  run: () => {
    const slices = Array.from({ length: 10 }, (_, index) => writeSlice(makeOffers(SLICE, index * SLICE + 1), index < 9))
    const whole = JSON.stringify({ success: true, offers: makeOffers(10 * SLICE) })
    return {
      ms: bestOfRounds(() => listOpen(slices.reduce(readSlice, emptyCachedMarket()))),
      yardstick: 'JSON.parse of the whole list',
      yardstickMs: bestOfRounds(() => JSON.parse(whole)),
    }
  },
}

const readChange: Bench = {
  name: 'one listing of 50,000 has changed',
  run: () => {
    const offers = makeOffers(50 * SLICE)
    let known = readSlice(emptyCachedMarket(), writeSlice(offers, false))
    let shown: readonly Listing[] = listOpen(known)
    const change = (round: number) => {
      known = readSlice(known, writeSlice([{ ...offers[7], price: round + 1 }], false))
      shown = shareRecordsById(shown, listOpen(known))
    }
    const slice = writeSlice(offers.slice(0, SLICE), true)
    return {
      ms: bestOfRounds(change),
      yardstick: 'read a slice of 1,000',
      yardstickMs: bestOfRounds(() => readSlice(emptyCachedMarket(), slice)),
    }
  },
}

export const catalogueBenches: Bench[] = [readNewMarket, readChange]
