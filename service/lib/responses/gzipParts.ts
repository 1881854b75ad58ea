import { promisify } from 'node:util'
import { constants, crc32, deflateRaw } from 'node:zlib'

// Without this, each changed listing would have the whole market compressed again, and once more for every caller who
// sees one of them in another way: most of a second of a processor with 50,000 listings. Joined from pieces that were
// compressed before, the same answer costs only the piece that is new.

/** A piece of text, compressed for itself: pieces can be joined in any order without compressing them again. */
export interface GzipPart {
  deflated: Buffer
  /** Of the text before. */
  sum: number
  length: number
}

const deflate = promisify<Buffer, object, Buffer>(deflateRaw)

export async function compressPart(text: string): Promise<GzipPart> {
  const bytes = Buffer.from(text)
  // A flush ends on a whole byte, and the next part may follow.
  const deflated = await deflate(bytes, { finishFlush: constants.Z_FULL_FLUSH })
  return { deflated, sum: crc32(bytes), length: bytes.length }
}

const HEADER = Buffer.from([0x1f, 0x8b, 8, 0, 0, 0, 0, 0, 0, 255])
const EMPTY_LAST_BLOCK = Buffer.from([3, 0])

/** The gzip file of all texts one after the other, in pieces. */
export function joinParts(parts: readonly GzipPart[]): Buffer[] {
  const trailer = Buffer.alloc(8)
  trailer.writeUInt32LE(
    parts.reduce((sum, part) => joinSums(sum, part), 0),
    0,
  )
  trailer.writeUInt32LE(parts.reduce((length, part) => length + part.length, 0) >>> 0, 4)
  return [HEADER, ...parts.map(({ deflated }) => deflated), EMPTY_LAST_BLOCK, trailer]
}

// CRC-32 counts in polynomials of x over two elements; the highest bit of a number stands for 1, the next for x.
const ONE = 0x80000000
const DIVISOR = 0xedb88320

function multiply(a: number, b: number): number {
  let product = 0
  for (let bit = ONE, shifted = b; bit > 0; bit >>>= 1) {
    if (a & bit) product ^= shifted
    shifted = shifted & 1 ? (shifted >>> 1) ^ DIVISOR : shifted >>> 1
  }
  return product >>> 0
}

/** The sum of a text and the part that follows: the first moves up by eight powers of x for each byte of the second. */
function joinSums(first: number, { sum, length }: GzipPart): number {
  let moved = first
  for (let bytes = length, power = ONE >>> 8; bytes > 0; bytes >>>= 1, power = multiply(power, power))
    if (bytes & 1) moved = multiply(moved, power)
  return (moved ^ sum) >>> 0
}
