import { createHash, randomUUID } from 'node:crypto'
import { setImmediate as letOthersIn } from 'node:timers/promises'

import { type FastifyReply, type FastifyRequest } from 'fastify'

import { type GzipPart, compressPart, joinParts } from '../../frame/answers/gzipParts'
import { sendCompressed } from '../../frame/answers/longAnswer'
import { Recent } from '../../frame/recent'
import { type Service } from '../../frame/service'
import { type MarketListing } from './market'
import { sightOf, toOffer } from '../offer'
import { type Viewer, sharedView } from '../viewer'

type ListOfListings = (service: Service, viewer: Viewer) => readonly MarketListing[]

const GROUP_SIZE = 64
/** Groups in a row without a look at other calls. */
const GROUPS_AT_ONCE = 50

/**
 * Long lists of listings. They are written and compressed in groups: a change, or what only this viewer may see,
 * touches a few of them. A caller who has the list already is only told so.
 */
export class Catalogue {
  private readonly answers = new Recent<Buffer[]>(20)
  private readonly parts = new Recent<GzipPart>(2000)
  /** Tags of an earlier run mean nothing. */
  private readonly run = randomUUID()

  constructor(
    private readonly service: Service,
    /** Of a listing; depends on the listing itself, on `sightOf` and on nothing else. */
    private readonly toRecord: (listing: MarketListing, viewer: Viewer, now: number) => object = toOffer,
  ) {}

  /** Answers with the list between the two pieces of text. Another list needs another name. */
  async send(
    { request, reply }: { request: FastifyRequest; reply: FastifyReply },
    viewer: Viewer,
    [name, list]: readonly [name: string, list: ListOfListings],
    around: readonly [start: string, end: string],
  ): Promise<void> {
    const { db, market, clock } = this.service
    const now = clock.now()
    const view = [this.run, market.stampAt(now), name, around[0], sharedView(db, viewer)].join('\n')
    const tag = createHash('sha256').update(view).digest('base64url')
    reply.headers({ ETag: `W/"${tag}"`, 'Cache-Control': 'private, no-cache', Vary: 'Accept-Encoding, Authorization' })
    if (request.headers['if-none-match']?.includes(tag)) {
      reply.code(304).send()
      return
    }
    const pieces = await this.answers.get(tag, () => this.write(list(this.service, viewer), viewer, now, around))
    sendCompressed(request, reply, pieces)
  }

  private async write(
    listings: readonly MarketListing[],
    viewer: Viewer,
    now: number,
    [start, end]: readonly [string, string],
  ): Promise<Buffer[]> {
    const part = (key: string, text = () => key) => this.parts.get(key, () => compressPart(text()))
    const parts = [await part(start)]
    for (const [index, group] of groupsOf(listings).entries()) {
      if (index > 0) parts.push(await part(','))
      if (index % GROUPS_AT_ONCE === 0) await letOthersIn()
      const key = group.map(listing => listing.revision + Object.values(sightOf(listing, viewer, now)).join()).join()
      const text = () => group.map(listing => JSON.stringify(this.toRecord(listing, viewer, now))).join()
      parts.push(await part(key, text))
    }
    return joinParts([...parts, await part(end)])
  }
}

/** Each ends with certain listings, so that a new one in front doesn't move all the others on. */
function groupsOf(listings: readonly MarketListing[]): MarketListing[][] {
  const groups: MarketListing[][] = [[]]
  for (const listing of listings) {
    groups.at(-1)!.push(listing)
    if (listing.id % GROUP_SIZE === 0) groups.push([])
  }
  return groups.filter(group => group.length > 0)
}
