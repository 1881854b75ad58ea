import { setImmediate as letOthersIn } from 'node:timers/promises'

import { type GzipPart, compressPart } from '../../lib/responses/gzipParts'
import { AsyncLruCache } from '../../lib/lruCache'
import { mapSafely } from '../../lib/records'
import { viewerAccess } from '../offer'
import { type Viewer } from '../viewer'
import { type CachedListing } from './listingCache'

const GROUP_SIZE = 64
/** Groups in a row without a look at other calls. */
const GROUPS_AT_ONCE = 3

/** A list may be cut behind it: each group ends with such a listing, so that a new one in front doesn't move them all. */
export const isGroupEnd = ({ id }: CachedListing) => id % GROUP_SIZE === 0

/** Depends on the listing itself, on `viewerAccess` and on nothing else. */
export type ToRecord = (listing: CachedListing, viewer: Viewer, now: number) => object

/** Listings as compressed JSON, written in groups: a change, or what only one viewer may see, touches a few of them. */
export class ListParts {
  private readonly parts = new AsyncLruCache<GzipPart>(4000)

  constructor(private readonly toRecord: ToRecord) {}

  /** The list between the two pieces of text. */
  async write(
    listings: readonly CachedListing[],
    viewer: Viewer,
    now: number,
    [start, end]: readonly [start: string, end: string],
  ): Promise<GzipPart[]> {
    const parts = [await compressPart(start)]
    for (const [index, group] of groupsOf(listings).entries()) {
      if (index % GROUPS_AT_ONCE === 0) await letOthersIn()
      const key = group
        .map(listing => listing.revision + Object.values(viewerAccess(listing, viewer, now)).join())
        .join()
      const write = (listing: CachedListing) => JSON.stringify(this.toRecord(listing, viewer, now))
      const part = await this.parts.get(key, () => compressPart(mapSafely('listing', group, write).join()))
      if (part.length === 0) continue
      if (parts.length > 1) parts.push(await this.parts.get(',', () => compressPart(',')))
      parts.push(part)
    }
    return [...parts, await compressPart(end)]
  }
}

function groupsOf(listings: readonly CachedListing[]): CachedListing[][] {
  const groups: CachedListing[][] = [[]]
  for (const listing of listings) {
    groups.at(-1)!.push(listing)
    if (isGroupEnd(listing)) groups.push([])
  }
  return groups.filter(group => group.length > 0)
}
