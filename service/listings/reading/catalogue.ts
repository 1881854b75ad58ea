import { createHash, randomUUID } from 'node:crypto'

import { type FastifyReply, type FastifyRequest } from 'fastify'

import { AsyncLruCache } from '../../lib/lruCache'
import { sendCompressed } from '../../lib/responses/compressedList'
import { joinParts } from '../../lib/responses/gzipParts'
import { type Service } from '../../lib/service'
import { toOffer } from '../offer'
import { type Viewer, viewerCacheKey } from '../viewer'
import { type CachedListing } from './listingCache'
import { ListParts, type ToRecord } from './listParts'

type ListOfListings = (service: Service, viewer: Viewer) => readonly CachedListing[]

/** Long lists of listings, with ETags: callers with the current list get a 304. */
export class Catalogue {
  private readonly answers = new AsyncLruCache<Buffer[]>(20)
  private readonly parts: ListParts
  /** Part of the ETag, because revisions start anew with the service. */
  private readonly run = randomUUID()

  constructor(
    private readonly service: Service,
    toRecord: ToRecord = toOffer,
  ) {
    this.parts = new ListParts(toRecord)
  }

  /** Sends the list between the two texts `around`. `name` identifies the list in the cache. */
  async send(
    { request, reply }: { request: FastifyRequest; reply: FastifyReply },
    viewer: Viewer,
    [name, list]: readonly [name: string, list: ListOfListings],
    around: readonly [start: string, end: string],
  ): Promise<void> {
    const { db, listingCache, clock } = this.service
    const now = clock.now()
    const view = [this.run, listingCache.versionAt(now), name, around[0], viewerCacheKey(db, viewer)].join('\n')
    const tag = createHash('sha256').update(view).digest('base64url')
    reply.headers({ ETag: `W/"${tag}"`, 'Cache-Control': 'private, no-cache', Vary: 'Accept-Encoding, Authorization' })
    if (request.headers['if-none-match']?.includes(tag)) {
      reply.code(304).send()
      return
    }
    const write = () => this.parts.write(list(this.service, viewer), viewer, now, around)
    const pieces = await this.answers.get(tag, async () => joinParts(await write()))
    sendCompressed(request, reply, pieces)
  }
}
