import { crc32 } from 'node:zlib'

import { httpErrors } from '../httpErrors'
import { EXIF, exifWithOrientation, readOrientation } from './exif'
import { readChunks } from './readChunks'
import { stripMediaMetadata } from './stripMediaMetadata'

// Photos contain the GPS position where they were taken, which would reveal a hidden address. So only data that is
// needed to show the picture is kept, such as its orientation and colour profile.

/**
 * By file extension, as detected from the content. Returns chunks to store, because joining 50 MB would block the event
 * loop.
 */
export const stripMetadata: Record<string, ((file: Buffer) => Promise<Buffer[]>) | undefined> = {
  jpg: stripJpeg,
  png: stripPng,
  webp: stripWebp,
  gif: async file => {
    requirePixelLimit(file.readUInt16LE(6), file.readUInt16LE(8))
    return [file]
  },
  heic: stripMediaMetadata,
  mp4: stripMediaMetadata,
  mov: stripMediaMetadata,
  m4a: stripMediaMetadata,
}

const MAX_PIXELS = 120e6

/** A small file can decompress to more than a phone's memory. */
function requirePixelLimit(width: number, height: number): void {
  if (width * height > MAX_PIXELS) throw httpErrors.tooLarge('Zdjęcie może mieć najwyżej 120 megapikseli.')
}

const [SOI, EOI, SOS, APP1_EXIF, APP2_ICC, APP14, COM] = [0xd8, 0xd9, 0xda, 0xe1, 0xe2, 0xee, 0xfe]
/** Segments that contain the picture's size. */
const SOF_MARKERS = [0xc0, 0xc1, 0xc2, 0xc3, 0xc5, 0xc6, 0xc7, 0xc9, 0xca, 0xcb, 0xcd, 0xce, 0xcf]

/**
 * Drops everything after the end marker, because phones append a second picture or a video with metadata of its own.
 */
async function stripJpeg(file: Buffer): Promise<Buffer[]> {
  const kept = [file.subarray(0, 2)]
  let isEntropyCoded = false
  await readChunks(file, 2, start => {
    const at = nextMarker(file, start)
    if (isEntropyCoded) kept.push(file.subarray(start, at))
    if (at === start + MAX_SEARCH) return at
    const kind = file[at + 1]
    if (kind === undefined || kind === EOI) {
      kept.push(file.subarray(at, at + 2))
      return Infinity
    }
    const end = kind === SOI ? at + 2 : at + 2 + (file[at + 2]! << 8) + file[at + 3]!
    const content = file.subarray(at + 4, end)
    if (SOF_MARKERS.includes(kind) && content.length > 4)
      requirePixelLimit(content.readUInt16BE(1), content.readUInt16BE(3))
    const orientation = kind === APP1_EXIF ? readOrientation(content) : 0
    if (orientation) kept.push(Buffer.from([0xff, APP1_EXIF, 0, 34]), EXIF, exifWithOrientation(orientation))
    if (isNeeded(kind, content)) kept.push(file.subarray(at, end))
    isEntropyCoded = kind === SOS
    return end
  })
  return kept
}

/** Bytes searched for a marker before other requests get a turn. */
const MAX_SEARCH = 1024 * 1024

/**
 * Skips byte stuffing (FF 00) and restart markers (RST0 to RST7) in entropy-coded data. Returns where the search ended
 * if there is no marker.
 */
function nextMarker(file: Buffer, from: number): number {
  const end = Math.min(file.length, from + MAX_SEARCH)
  for (let at = from; at < end; at++) {
    if (file[at] !== 0xff) continue
    const kind = file[at + 1]!
    if (kind > 1 && kind < 0xff && !(kind >= 0xd0 && kind <= 0xd7)) return at
  }
  return end
}

/** Keeps the ICC profile, because the colours would change without it. */
function isNeeded(kind: number, content: Buffer): boolean {
  if (kind === APP2_ICC) return content.toString('latin1', 0, 11) === 'ICC_PROFILE'
  return kind !== SOI && kind !== COM && ((kind & 0xf0) !== 0xe0 || kind === 0xe0 || kind === APP14)
}

async function stripPng(file: Buffer): Promise<Buffer[]> {
  if (file.length > 24) requirePixelLimit(file.readUInt32BE(16), file.readUInt32BE(20))
  const kept = [file.subarray(0, 8)]
  await readChunks(file, 8, at => {
    if (at + 12 > file.length) return Infinity
    const end = at + 12 + file.readUInt32BE(at)
    const kind = file.toString('latin1', at + 4, at + 8)
    const orientation = kind === 'eXIf' ? readOrientation(file.subarray(at + 8, end - 4)) : 0
    if (orientation) kept.push(pngChunk('eXIf', exifWithOrientation(orientation)))
    if (!['eXIf', 'iTXt', 'tEXt', 'zTXt'].includes(kind)) kept.push(file.subarray(at, end))
    return kind === 'IEND' ? Infinity : end
  })
  return kept
}

export function pngChunk(kind: string, content: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(kind, 'latin1'), content])
  const [length, checksum] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(content.length)
  checksum.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, checksum])
}

/** Flags in the `VP8X` header. */
const HAS = { exif: 0x08, xmp: 0x04 }

async function stripWebp(file: Buffer): Promise<Buffer[]> {
  const ownEnd = Math.min(file.length, file.readUInt32LE(4) + 8)
  const kept = [file.subarray(0, 12)]
  let orientation = 0
  await readChunks(file, 12, at => {
    if (at + 8 > ownEnd) return Infinity
    const length = file.readUInt32LE(at + 4)
    const end = at + 8 + length + (length % 2)
    const kind = file.toString('latin1', at, at + 4)
    const content = file.subarray(at + 8, end)
    if (content.length >= 10) requirePixelLimit(...webpSize(kind, content))
    if (kind === 'EXIF') orientation = readOrientation(content)
    else if (kind !== 'XMP ') kept.push(file.subarray(at, end))
    return end
  })
  if (orientation) kept.push(Buffer.from('EXIF\x1a\0\0\0', 'latin1'), exifWithOrientation(orientation))
  file.writeUInt32LE(
    kept.reduce((size, piece) => size + piece.length, -8),
    4,
  )
  if (file.toString('latin1', 12, 16) === 'VP8X')
    file[20] = (file[20]! & ~(HAS.exif | HAS.xmp)) | (orientation ? HAS.exif : 0)
  return kept
}

function webpSize(kind: string, content: Buffer): [width: number, height: number] {
  if (kind === 'VP8X') return [content.readUIntLE(4, 3) + 1, content.readUIntLE(7, 3) + 1]
  if (kind === 'VP8 ') return [content.readUInt16LE(6) & 0x3fff, content.readUInt16LE(8) & 0x3fff]
  const sides = kind === 'VP8L' ? content.readUInt32LE(1) : 0
  return [(sides & 0x3fff) + 1, ((sides >> 14) & 0x3fff) + 1]
}
