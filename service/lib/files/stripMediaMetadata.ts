import { httpErrors } from '../httpErrors'
import { EXIF, exifWithOrientation, readOrientation } from './exif'
import { readChunks } from './readChunks'

// HEIC, AVIF, MP4 and MOV are ISO base media files: nested boxes, with offsets into the whole file. Nothing may move,
// so metadata is overwritten in place.

/** `mpvd` holds the video of a motion photo. */
const CONTAINERS = ['moov', 'trak', 'meta', 'iinf', 'mpvd']
/** Metadata of a video, which players don't need. */
const VIDEO_METADATA = ['udta', 'keys', 'ilst']
const XMP_ID = 'be7acfcb97a942e89c71999491e3afac'
/** Begins an EXIF item. */
const PREFIX_LENGTH = Buffer.from([0, 0, 0, EXIF.length])
/** XMP may end with any number of spaces. */
const EMPTY_XMP = Buffer.from('<x:xmpmeta xmlns:x="adobe:ns:meta/"/>')

/** A photo is made of items: the picture, its thumbnail, EXIF and so on. */
interface Items {
  /** Types of the items that hold metadata, by id. */
  metadata: Map<number, string>
  /** The content of `iloc`, which says where the data of each item is. */
  locations: Buffer
  /** Offset of the content of `idat`, which can hold data of items. */
  idat: number
}

/** Changes `file` itself. */
export async function stripMediaMetadata(file: Buffer): Promise<Buffer[]> {
  const items: Items = { metadata: new Map(), locations: Buffer.alloc(0), idat: 0 }
  await readChunks(file, 0, at => {
    const size = numberAt(file, at, 4)
    const kind = file.toString('latin1', at + 4, at + 8)
    const start = at + (size === 1 ? 16 : 8)
    if (CONTAINERS.includes(kind)) return firstBoxIn(file, kind, start)
    const end = size === 0 ? file.length : Math.max(start, at + (size === 1 ? numberAt(file, at + 8, 8) : size))
    const content = file.subarray(start, end)
    if (kind === 'infe') recordMetadataItem(items, content)
    if (kind === 'iloc') items.locations = content
    if (kind === 'idat') items.idat = start
    if (VIDEO_METADATA.includes(kind) || (kind === 'uuid' && content.toString('hex', 0, 16) === XMP_ID)) {
      file.write('free', at + 4)
      content.fill(0)
    }
    return end
  })
  await eraseMetadata(file, items)
  return [file]
}

/** Returns the offset behind the container's own fields. `meta` has none in QuickTime files. */
function firstBoxIn(file: Buffer, kind: string, start: number): number {
  if (kind === 'iinf') return start + (file[start] === 0 ? 6 : 8)
  return kind === 'meta' && numberAt(file, start, 4) === 0 ? start + 4 : start
}

function recordMetadataItem({ metadata }: Items, entry: Buffer): void {
  const idLength = entry[0] === 3 ? 4 : 2
  const type = entry.toString('latin1', idLength + 6, idLength + 10)
  if (type === 'Exif' || entry.includes('application/rdf+xml')) metadata.set(numberAt(entry, 4, idLength), type)
}

async function eraseMetadata(file: Buffer, { metadata, locations, idat }: Items): Promise<void> {
  let at = 0
  const next = (length: number) => numberAt(locations, (at += length) - length, length)
  const version = next(1)
  next(3)
  const [offsetLength, lengthLength] = halves(next(1))
  const [baseLength, indexLength] = halves(next(1))
  const idLength = version < 2 ? 2 : 4
  next(idLength)

  let type: string | undefined
  let base = 0
  let missing = 0
  let extents: Buffer[] = []
  let erased = 0
  await readChunks(locations, at, () => {
    if (missing === 0) {
      type = metadata.get(next(idLength))
      const method = version === 0 ? 0 : next(2)
      // The data would be inside another item's. No phone writes such files.
      if (type && method > 1) throw httpErrors.wrongType()
      next(2)
      base = next(baseLength) + (method === 1 ? idat : 0)
      missing = next(2)
      extents = []
      return at
    }
    next(indexLength)
    const start = base + next(offsetLength)
    const extent = file.subarray(start, start + next(lengthLength))
    missing--
    if (!type) return at
    // Overlapping extents could keep the service busy for hours.
    erased += extent.length
    if (erased > file.length) throw httpErrors.wrongType()
    extents.push(extent)
    if (missing === 0) erase(extents, type)
    return at
  })
}

/** Leaves the orientation. */
function erase(extents: readonly Buffer[], type: string): void {
  const content = Buffer.concat(extents)
  const orientation = readOrientation(content.subarray(PREFIX_LENGTH.length)) || 1
  const kept = type === 'Exif' ? Buffer.concat([PREFIX_LENGTH, EXIF, exifWithOrientation(orientation)]) : EMPTY_XMP
  content.fill(' ')
  kept.copy(content)
  let at = 0
  for (const extent of extents) at += content.copy(extent, 0, at)
}

const halves = (byte: number) => [byte >> 4, byte & 15] as const

/** Big-endian. Bytes behind the end count as 0. */
function numberAt(file: Buffer, at: number, length: number): number {
  let number = 0
  for (let index = at; index < at + length; index++) number = number * 256 + (file[index] ?? 0)
  return number
}
