import { createHash, randomUUID } from 'node:crypto'
import { Readable } from 'node:stream'
import { createGunzip } from 'node:zlib'

import { type FastifyReply, type FastifyRequest } from 'fastify'

import { type GzipPart, compressPart, joinParts } from '../frame/gzipParts'
import { Recent } from '../frame/recent'
import { type Service } from '../frame/service'
import { everPublicAndOwn, openListings } from './lists'
import { type MarketListing } from './market'
import { sightOf, toOffer } from './offer'
import { type Viewer, sharedView } from './viewer'

const LISTS = { open: openListings, everPublic: everPublicAndOwn }

const GROUP_SIZE = 64

/**
 * Long lists of listings. They are written and compressed in groups: a change, or what only this viewer may see,
 * touches a few of them. A caller who has the list already is only told so.
 */
export class Catalogue {
  private readonly answers = new Recent<Buffer>(20)
  private readonly parts = new Recent<GzipPart>(2000)
  /** Tags of an earlier run mean nothing. */
  private readonly run = randomUUID()

  constructor(private readonly service: Service) {}

  /** Answers with the list between the two pieces of text. */
  async send(
    { request, reply }: { request: FastifyRequest; reply: FastifyReply },
    viewer: Viewer,
    list: keyof typeof LISTS,
    around: readonly [start: string, end: string],
  ): Promise<void> {
    const { db, market, clock } = this.service
    const now = clock.now()
    const view = [this.run, market.stampAt(now), list, around[0], sharedView(db, viewer)].join('\n')
    const tag = createHash('sha256').update(view).digest('base64url')
    reply.headers({ ETag: `W/"${tag}"`, 'Cache-Control': 'private, no-cache', Vary: 'Accept-Encoding, Authorization' })
    if (request.headers['if-none-match']?.includes(tag)) {
      reply.code(304).send()
      return
    }
    const bytes = await this.answers.get(tag, () => this.write(LISTS[list](this.service, viewer), viewer, now, around))
    reply.type('application/json; charset=utf-8')
    if (/\bgzip\b/.test(request.headers['accept-encoding'] ?? '')) reply.header('Content-Encoding', 'gzip').send(bytes)
    else reply.send(Readable.from([bytes]).pipe(createGunzip()))
  }

  private async write(
    listings: MarketListing[],
    viewer: Viewer,
    now: number,
    [start, end]: readonly [string, string],
  ): Promise<Buffer> {
    const part = (key: string, text = () => key) => this.parts.get(key, () => compressPart(text()))
    const parts = [await part(start)]
    for (const group of groupsOf(listings)) {
      if (parts.length > 1) parts.push(await part(','))
      const key = group.map(listing => listing.revision + Object.values(sightOf(listing, viewer, now)).join()).join()
      const text = () => group.map(listing => JSON.stringify(toOffer(listing, viewer, now))).join()
      parts.push(await part(key, text))
    }
    return joinParts([...parts, await part(end)])
  }
}

/** Each ends with certain listings, so that a new one in front doesn't move all the others on. */
function groupsOf(listings: MarketListing[]): MarketListing[][] {
  const groups: MarketListing[][] = [[]]
  for (const listing of listings) {
    groups.at(-1)!.push(listing)
    if (listing.id % GROUP_SIZE === 0) groups.push([])
  }
  return groups.filter(group => group.length > 0)
}
