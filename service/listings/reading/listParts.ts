import { setImmediate as letOthersIn } from 'node:timers/promises'

import { AsyncLruCache } from '../../lib/lruCache'
import { mapSafely } from '../../lib/records'
import { type GzipPart, compressPart } from '../../lib/responses/gzipParts'
import { viewerAccess } from '../offer'
import { type Viewer } from '../viewer'
import { type CachedListing } from './listingCache'

const GROUP_SIZE = 64
/** Groups written before other requests get a turn. */
const GROUPS_AT_ONCE = 3

/**
 * Groups end after certain ids rather than after a fixed count. Otherwise a new listing at the top would shift all
 * groups and invalidate their cache.
 */
export const isGroupEnd = ({ id }: CachedListing) => id % GROUP_SIZE === 0

/** May depend only on the listing and `viewerAccess`, because these are the cache key. */
export type ToRecord = (listing: CachedListing, viewer: Viewer, now: number) => object

/** Compresses listings in groups and caches each. A change, or another viewer, needs only a few of them anew. */
export class ListParts {
  private readonly parts = new AsyncLruCache<GzipPart>(4000)

  constructor(private readonly toRecord: ToRecord) {}

  /** Returns the list between the two texts. */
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
