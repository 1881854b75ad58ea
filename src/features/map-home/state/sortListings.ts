import { type MapListing } from '@/domain/listing'

/** The smallest number first. Each number is worked out once, for the lists are long. */
export function sortListings(
  listings: readonly MapListing[],
  numberOf: (listing: MapListing) => number,
  max = Infinity,
): readonly MapListing[] {
  return listings
    .map(listing => ({ listing, number: numberOf(listing) }))
    .filter(({ number }) => number <= max)
    .sort((a, b) => a.number - b.number)
    .map(({ listing }) => listing)
}
