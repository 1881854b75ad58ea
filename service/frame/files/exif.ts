/**
 * Reads a picture's orientation from its Exif data and builds a minimal block that holds nothing
 * else.
 */
export const EXIF = Buffer.from('Exif\0\0', 'latin1')
const WAY_UP = 0x0112

/** 0 where nothing is told. */
export function readWayUp(content: Buffer): number {
  const facts = content.subarray(content.indexOf(EXIF) === 0 ? EXIF.length : 0)
  if (facts.length < 8) return 0
  // The first byte tells the byte order: 0x49 means little-endian.
  const read = (at: number, length: number) =>
    facts[0] === 0x49 ? facts.readUIntLE(at, length) : facts.readUIntBE(at, length)
  const list = read(4, 4)
  // A block from `factsWith(6)` has its list at 8 and one entry, so `end` is 22; the entry at 10
  // has its value, 6, at 18.
  const end = list + 2 <= facts.length ? list + 2 + read(list, 2) * 12 : 0
  for (let at = list + 2; at < end && at + 12 <= facts.length; at += 12)
    if (read(at, 2) === WAY_UP) return read(at + 8, 2) % 9
  return 0
}

export const factsWith = (wayUp: number) =>
  Buffer.from([...[0x4d, 0x4d, 0, 42, 0, 0, 0, 8], ...[0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, wayUp, 0, 0, 0, 0, 0, 0]])
