import { promisify } from 'node:util'
import { constants, crc32, deflateRaw } from 'node:zlib'

// Joins gzip data from parts that were compressed before. Otherwise each changed listing, and each caller with other
// access rights, would need the whole catalogue compressed again: almost a second of CPU time for 50,000 listings.

/** A compressed piece of text. Parts can be joined in any order without compressing them again. */
export interface GzipPart {
  deflated: Buffer
  /** CRC-32 of the uncompressed text. */
  sum: number
  length: number
}

const deflate = promisify<Buffer, object, Buffer>(deflateRaw)

export async function compressPart(text: string): Promise<GzipPart> {
  const bytes = Buffer.from(text)
  // A full flush ends on a byte boundary, so that another part can follow.
  const deflated = await deflate(bytes, { finishFlush: constants.Z_FULL_FLUSH })
  return { deflated, sum: crc32(bytes), length: bytes.length }
}

const HEADER = Buffer.from([0x1f, 0x8b, 8, 0, 0, 0, 0, 0, 0, 255])
const EMPTY_LAST_BLOCK = Buffer.from([3, 0])

/** Returns the gzip file of all texts, in chunks. */
export function joinParts(parts: readonly GzipPart[]): Buffer[] {
  const trailer = Buffer.alloc(8)
  trailer.writeUInt32LE(
    parts.reduce((sum, part) => joinSums(sum, part), 0),
    0,
  )
  trailer.writeUInt32LE(parts.reduce((length, part) => length + part.length, 0) >>> 0, 4)
  return [HEADER, ...parts.map(({ deflated }) => deflated), EMPTY_LAST_BLOCK, trailer]
}

// CRC-32 is arithmetic on polynomials over GF(2). The highest bit stands for 1, the next for x.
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

/** CRC-32 of two joined texts: the first checksum is multiplied by x⁸ for each byte of the second text. */
function joinSums(first: number, { sum, length }: GzipPart): number {
  let moved = first
  for (let bytes = length, power = ONE >>> 8; bytes > 0; bytes >>>= 1, power = multiply(power, power))
    if (bytes & 1) moved = multiply(moved, power)
  return (moved ^ sum) >>> 0
}
