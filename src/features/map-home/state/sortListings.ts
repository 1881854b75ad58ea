import { type MapListing } from '@/domain/listing'

/** Sorts by ascending `numberOf`, which is called only once per listing, because the lists are long. */
export function sortListings(
  listings: readonly MapListing[],
  numberOf: (listing: MapListing) => number,
  max = Infinity,
): readonly MapListing[] {
  const found: { listing: MapListing; number: number }[] = []
  for (const listing of listings) {
    const number = numberOf(listing)
    if (number <= max) found.push({ listing, number })
  }
  return found.sort((a, b) => a.number - b.number).map(({ listing }) => listing)
}
