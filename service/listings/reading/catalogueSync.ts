import { createHash, randomUUID } from 'node:crypto'

import { AsyncLruCache } from '../../lib/lruCache'
import { sendCompressed } from '../../lib/responses/compressedList'
import { joinParts } from '../../lib/responses/gzipParts'
import { type Call } from '../../lib/routes'
import { type Service } from '../../lib/service'
import { toBriefOffer } from '../offer'
import { isOpen } from '../rules'
import { type Viewer, viewerCacheKey } from '../viewer'
import { type CachedListing, type ListingCache, indexAfter, publishedTime } from './listingCache'
import { ListParts, isGroupEnd } from './listParts'

/** Approximate number of listings per response, which the app parses without a noticeable pause. */
const SLICE = 1000

interface Slice {
  listings: readonly CachedListing[]
  /** Ids of listings that the caller has to remove. */
  gone: readonly number[]
  /** The caller's position after this slice, sent as part of `mark`. */
  place: readonly number[]
  hasMore: boolean
}

type IsVisible = (listing: CachedListing) => boolean

/**
 * Delta sync of the catalogue. Callers first get all listings in slices, newest first, and then only changes. The
 * `mark` of each response requests the next one.
 */
export class CatalogueSync {
  private readonly answers = new AsyncLruCache<Buffer[]>(200)
  private readonly parts = new ListParts(toBriefOffer)
  /** Part of each mark, because the count of changes starts anew with the service. */
  private readonly run = randomUUID()

  constructor(private readonly service: Service) {}

  async send(
    { request, reply }: Pick<Call<string, unknown>, 'request' | 'reply'>,
    viewer: Viewer,
    mark: string,
  ): Promise<void> {
    const { db, clock, listingCache } = this.service
    const now = clock.now()
    const version = listingCache.versionAt(now)
    const isVisible: IsVisible = listing => isOpen(listing, now) && !viewer.blockedUsers.has(listing.userId)
    // Callers start again if the set of listings that they may see has changed.
    const view = createHash('sha256').update(this.run + viewerCacheKey(db, viewer))
    const reader = view.digest('base64url')
    const [sentReader, ...sentPlace] = mark.split('.')
    const next = sentReader === reader ? sliceAfter(listingCache, sentPlace.map(Number), isVisible) : null
    const { listings, place, ...rest } = next ?? marketAfter(listingCache, [listingCache.changeCount()], isVisible)
    const facts = { success: true, startsAnew: !next, mark: [reader, ...place].join('.'), ...rest }
    const start = `${JSON.stringify(facts).slice(0, -1)},"offers":[`
    const write = async () => joinParts(await this.parts.write(listings, viewer, now, [start, ']}']))
    reply.header('Cache-Control', 'no-store')
    // Callers who start at the same time share slices. `mark` is in the key because two marks can end at the same
    // place, the older one with more changes.
    sendCompressed(request, reply, await this.answers.get([version, next && mark, start].join(' '), write))
  }
}

/** Null if the changes since then are no longer remembered. */
const sliceAfter = (listingCache: ListingCache, place: readonly number[], isVisible: IsVisible): Slice | null =>
  place.length > 1 ? marketAfter(listingCache, place, isVisible) : changesAfter(listingCache, place[0] ?? 0, isVisible)

/** `place` keeps the number of changes before the first slice, so that changes during the download follow after it. */
function marketAfter(listingCache: ListingCache, place: readonly number[], isVisible: IsVisible): Slice {
  const [changes = 0, publishedAt = Infinity, id = 0] = place
  const all = listingCache.listings()
  const listings: CachedListing[] = []
  for (let index = indexAfter(all, { publishedAt, id }); index < all.length; index++) {
    const listing = all[index]!
    if (!isVisible(listing)) continue
    listings.push(listing)
    if (listings.length < SLICE || !isGroupEnd(listing)) continue
    return { listings, gone: [], place: [changes, publishedTime(listing), listing.id], hasMore: true }
  }
  return { listings, gone: [], place: [changes], hasMore: changes < listingCache.changeCount() }
}

function changesAfter(listingCache: ListingCache, count: number, isVisible: IsVisible): Slice | null {
  const total = listingCache.changeCount()
  const ids = listingCache.changesAfter(count, SLICE)
  if (!ids) return null
  const changed = [...new Set(ids)].map(id => ({ id, listing: listingCache.listing(id) }))
  const listings = changed.flatMap(({ listing }) => (listing && isVisible(listing) ? [listing] : []))
  const found = new Set(listings)
  const gone = changed.filter(({ listing }) => !listing || !found.has(listing)).map(({ id }) => id)
  const place = [count + ids.length]
  return { listings, gone, place, hasMore: count + ids.length < total }
}
