/**
 * Rebuilds a JPEG without its 0xffe1 segments, of which only the orientation is carried over.
 * `withoutPlace` walks the segments by their lengths, `readWayUp` searches the dropped ones, and
 * `factsWith` writes a small replacement that goes first. Data that doesn't begin like a JPEG
 * comes back as it is.
 */
const START = 0xffd8
const PICTURE = 0xffda
const FACTS = 0xffe1
const WAY_UP = 0x0112

/**
 * Phones write into a photo where it was taken, while a listing may keep its exact address to itself. Of all such facts
 * only which way is up stays. The picture itself isn't touched, nor read.
 */
export async function withoutPlace(photo: Blob): Promise<Blob> {
  const read = async (from: number, to: number) => new DataView(await photo.slice(from, to).arrayBuffer())
  const start = await read(0, 2)
  if (start.byteLength < 2 || start.getUint16(0) !== START) return photo
  const kept: Blob[] = []
  let wayUp = 1
  let at = 2
  for (;;) {
    const head = await read(at, at + 4)
    // A head cut short by the end of the file counts as the picture, which ends the loop.
    const kind = head.byteLength < 4 ? PICTURE : head.getUint16(0)
    if (kind === PICTURE || kind < 0xffc0 || kind === 0xffff) break
    // The length includes its own two bytes but not the marker: 34 at position 2 ends at 38.
    const end = at + 2 + head.getUint16(2)
    if (kind === FACTS) wayUp = readWayUp(await read(at, end)) ?? wayUp
    else kept.push(photo.slice(at, end))
    at = end
  }
  return new Blob([Uint8Array.of(0xff, 0xd8), factsWith(wayUp), ...kept, photo.slice(at)], { type: photo.type })
}

const EXIF = [...'Exif\0\0'].map(letter => letter.charCodeAt(0))
const BODY = 4 + EXIF.length

function readWayUp(facts: DataView): number | null {
  if (facts.byteLength < BODY + 8 || EXIF.some((code, index) => facts.getUint8(4 + index) !== code)) return null
  const isLittleEndian = facts.getUint16(BODY) === 0x4949
  // Offsets count from the byte order mark at `BODY`, which is 10, so an offset of 8 leads to 18.
  const list = BODY + facts.getUint32(BODY + 4, isLittleEndian)
  if (list + 2 > facts.byteLength) return null
  const count = facts.getUint16(list, isLittleEndian)
  for (let entry = list + 2; entry < list + 2 + count * 12 && entry + 12 <= facts.byteLength; entry += 12) {
    if (facts.getUint16(entry, isLittleEndian) === WAY_UP) return facts.getUint16(entry + 8, isLittleEndian)
  }
  return null
}

/**
 * The length 34 is 2 for itself, 6 for `EXIF`, 8 for the header and 18 for a list with one entry.
 * Change them together.
 */
const factsWith = (wayUp: number) =>
  Uint8Array.of(
    ...[0xff, 0xe1, 0, 34, ...EXIF],
    ...[0x4d, 0x4d, 0, 42, 0, 0, 0, 8],
    ...[0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, wayUp, 0, 0, 0, 0, 0, 0],
  )
