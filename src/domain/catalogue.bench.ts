/*
 * Measures how long it takes to turn a large catalogue response into what a list and a map show.
 * The time covers parsing the JSON, reading the offers and deriving the values of each. Parsing
 * the same text alone serves as the yardstick, so the result can be compared between machines.
 */
import { type Bench, bestOfRounds } from '@/testing/bench'

import { isOfferClosed } from './lifecycle'
import { DEFAULT_EUR_PLN_RATE } from './money/currency'
import { resolveOfferListingPrice } from './money/listingPrice'
import { type Offer, parseOfferList, readId } from './offer'
import { formatOfferLocationLine, offerListingCountryIso, readPosition, resolveIsExactLocation } from './places'
import { getPublicMapPresentation } from './publicPosition'
import { makeSampleOffer } from '@/testing/sampleOffers'

/**
 * Derives the values as for a visitor who doesn't own the listing. Without a readable position the
 * map step is skipped.
 */
function readListing(offer: Offer) {
  const position = readPosition(offer.lat, offer.lng)
  return {
    isClosed: isOfferClosed(offer),
    price: resolveOfferListingPrice(offer, DEFAULT_EUR_PLN_RATE),
    place: formatOfferLocationLine(offer),
    country: offerListingCountryIso(offer),
    shownAt:
      position &&
      getPublicMapPresentation({
        ...position,
        offerId: readId(offer.id),
        isExactLocation: resolveIsExactLocation(offer.isExactLocation),
        viewerIsOwner: false,
      }),
  }
}

export const catalogueBenches: Bench[] = [
  {
    name: 'read a catalogue of 10,000 listings: price, place, state and map position of each',
    run: () => {
      const offers = Array.from({ length: 10_000 }, (_, index) => makeSampleOffer(index + 1))
      // The offers are built and serialized once, outside the timed functions, so neither
      // measurement includes that work.
      const answer = JSON.stringify({ offers })
      return {
        ms: bestOfRounds(() => parseOfferList(JSON.parse(answer))?.map(readListing)),
        yardstick: 'JSON.parse of the same text',
        yardstickMs: bestOfRounds(() => JSON.parse(answer)),
      }
    },
  },
]
