import { Readable } from 'node:stream'
import { setImmediate as letOthersIn } from 'node:timers/promises'
import { createGunzip } from 'node:zlib'

import { type FastifyReply, type FastifyRequest } from 'fastify'

import { mapSafely } from '../records'
import { type GzipPart, compressPart } from './gzipParts'

/** Records serialized, and bytes sent, before other requests get a turn. */
const RECORDS_AT_ONCE = 500
const BYTES_AT_ONCE = 32 * 1024

/** Serializes a long list as JSON without brackets, in chunks that don't block the event loop. */
export async function compressList<Item extends { id: number }>(
  kind: string,
  items: readonly Item[],
  toRecord: (item: Item) => object,
): Promise<GzipPart[]> {
  const parts: GzipPart[] = []
  for (let start = 0; start < items.length; start += RECORDS_AT_ONCE) {
    const some = items.slice(start, start + RECORDS_AT_ONCE)
    const records = mapSafely(kind, some, item => JSON.stringify(toRecord(item)))
    if (records.length > 0) parts.push(await compressPart((parts.length > 0 ? ',' : '') + records.join()))
  }
  return parts
}

export const acceptsGzip = ({ headers }: FastifyRequest) => /\bgzip\b/.test(headers['accept-encoding'] ?? '')

/** Sends JSON that is already compressed. */
export function sendCompressed(request: FastifyRequest, reply: FastifyReply, pieces: readonly Buffer[]): void {
  reply.type('application/json; charset=utf-8')
  const content = Readable.from(inChunks(pieces))
  if (!acceptsGzip(request)) reply.send(content.pipe(createGunzip()))
  else {
    const length = pieces.reduce((sum, piece) => sum + piece.length, 0)
    reply.headers({ 'Content-Encoding': 'gzip', 'Content-Length': length }).send(content)
  }
}

/** Copying a long response in one go would block the event loop. */
async function* inChunks(pieces: readonly Buffer[]) {
  let size = 0
  for (const piece of pieces) {
    yield piece
    size += piece.length
    if (size < BYTES_AT_ONCE) continue
    size = 0
    await letOthersIn()
  }
}
