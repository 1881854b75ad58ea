import { crc32 } from 'node:zlib'

import { refuse } from '../refusal'

// Phones write into a photo where it was taken, while a listing may keep its exact address to itself. So nothing is kept
// that a picture doesn't need to be shown; what is to be seen, and which way is up, stay as they are.

/** By the ending that belongs to a file's content. */
export const cleanPicture: Record<string, ((file: Buffer) => Buffer) | undefined> = {
  jpg: cleanJpeg,
  png: cleanPng,
  webp: cleanWebp,
  gif: file => {
    refuseEndless(file.readUInt16LE(6), file.readUInt16LE(8))
    return file
  },
}

const MOST_PIXELS = 120e6

/** A small file can unfold to more than the memory of whoever looks at it. */
function refuseEndless(width: number, height: number): void {
  if (width * height > MOST_PIXELS) throw refuse.tooLarge('Zdjęcie może mieć najwyżej 120 megapikseli.')
}

/** Far more than any picture has; nobody else is answered meanwhile. */
const MOST_PARTS = 100_000

/** Each part tells its end. */
function readParts(file: Buffer, start: number, read: (at: number) => number): void {
  let at = start
  for (let part = 0; at < file.length; part++) {
    if (part === MOST_PARTS) throw refuse.wrongType()
    at = read(at)
  }
}

const [START, END, SCAN, FACTS, PROFILE, ADOBE, COMMENT] = [0xd8, 0xd9, 0xda, 0xe1, 0xe2, 0xee, 0xfe]
/** With the picture's size. */
const FRAMES = [0xc0, 0xc1, 0xc2, 0xc3, 0xc5, 0xc6, 0xc7, 0xc9, 0xca, 0xcb, 0xcd, 0xce, 0xcf]

/** It ends at its own end: behind it phones put a second picture or a film, each with facts of its own. */
function cleanJpeg(file: Buffer): Buffer {
  const kept = [file.subarray(0, 2)]
  let isCoded = false
  readParts(file, 2, start => {
    const at = nextMark(file, start)
    if (isCoded) kept.push(file.subarray(start, at))
    const kind = file[at + 1]
    if (kind === undefined || kind === END) {
      kept.push(file.subarray(at, at + 2))
      return Infinity
    }
    const end = kind === START ? at + 2 : at + 2 + (file[at + 2]! << 8) + file[at + 3]!
    const content = file.subarray(at + 4, end)
    if (FRAMES.includes(kind) && content.length > 4) refuseEndless(content.readUInt16BE(1), content.readUInt16BE(3))
    const wayUp = kind === FACTS ? readWayUp(content) : 0
    if (wayUp) kept.push(Buffer.from([0xff, FACTS, 0, 34]), EXIF, factsWith(wayUp))
    if (isNeeded(kind, content)) kept.push(file.subarray(at, end))
    isCoded = kind === SCAN
    return end
  })
  return Buffer.concat(kept)
}

/** In the coded picture itself such a byte stands before a zero, or counts its pieces. */
function nextMark(file: Buffer, from: number): number {
  for (let at = from; at < file.length; at++) {
    if (file[at] !== 0xff) continue
    const kind = file[at + 1]!
    if (kind > 1 && kind < 0xff && !(kind >= 0xd0 && kind <= 0xd7)) return at
  }
  return file.length
}

/** Without its profile a picture would have other colours. */
function isNeeded(kind: number, content: Buffer): boolean {
  if (kind === PROFILE) return content.toString('latin1', 0, 11) === 'ICC_PROFILE'
  return kind !== START && kind !== COMMENT && ((kind & 0xf0) !== 0xe0 || kind === 0xe0 || kind === ADOBE)
}

function cleanPng(file: Buffer): Buffer {
  if (file.length > 24) refuseEndless(file.readUInt32BE(16), file.readUInt32BE(20))
  const kept = [file.subarray(0, 8)]
  readParts(file, 8, at => {
    if (at + 12 > file.length) return Infinity
    const end = at + 12 + file.readUInt32BE(at)
    const kind = file.toString('latin1', at + 4, at + 8)
    const wayUp = kind === 'eXIf' ? readWayUp(file.subarray(at + 8, end - 4)) : 0
    if (wayUp) kept.push(pngChunk('eXIf', factsWith(wayUp)))
    if (!['eXIf', 'iTXt', 'tEXt', 'zTXt'].includes(kind)) kept.push(file.subarray(at, end))
    return kind === 'IEND' ? Infinity : end
  })
  return Buffer.concat(kept)
}

export function pngChunk(kind: string, content: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(kind, 'latin1'), content])
  const [length, checksum] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(content.length)
  checksum.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, checksum])
}

/** What the beginning of a WebP says that it has. */
const HAS = { exif: 0x08, xmp: 0x04 }

function cleanWebp(file: Buffer): Buffer {
  const ownEnd = Math.min(file.length, file.readUInt32LE(4) + 8)
  const kept = [file.subarray(0, 12)]
  let wayUp = 0
  readParts(file, 12, at => {
    if (at + 8 > ownEnd) return Infinity
    const length = file.readUInt32LE(at + 4)
    const end = at + 8 + length + (length % 2)
    const kind = file.toString('latin1', at, at + 4)
    const content = file.subarray(at + 8, end)
    if (content.length >= 10) refuseEndless(...webpSize(kind, content))
    if (kind === 'EXIF') wayUp = readWayUp(content)
    else if (kind !== 'XMP ') kept.push(file.subarray(at, end))
    return end
  })
  if (wayUp) kept.push(Buffer.from('EXIF\x1a\0\0\0', 'latin1'), factsWith(wayUp))
  const clean = Buffer.concat(kept)
  clean.writeUInt32LE(clean.length - 8, 4)
  if (clean.toString('latin1', 12, 16) === 'VP8X')
    clean[20] = (clean[20]! & ~(HAS.exif | HAS.xmp)) | (wayUp ? HAS.exif : 0)
  return clean
}

function webpSize(kind: string, content: Buffer): [width: number, height: number] {
  if (kind === 'VP8X') return [content.readUIntLE(4, 3) + 1, content.readUIntLE(7, 3) + 1]
  if (kind === 'VP8 ') return [content.readUInt16LE(6) & 0x3fff, content.readUInt16LE(8) & 0x3fff]
  const sides = kind === 'VP8L' ? content.readUInt32LE(1) : 0
  return [(sides & 0x3fff) + 1, ((sides >> 14) & 0x3fff) + 1]
}

const EXIF = Buffer.from('Exif\0\0', 'latin1')
const WAY_UP = 0x0112

/** 0 where nothing is told. */
function readWayUp(content: Buffer): number {
  const facts = content.subarray(content.indexOf(EXIF) === 0 ? EXIF.length : 0)
  if (facts.length < 8) return 0
  const read = (at: number, length: number) =>
    facts[0] === 0x49 ? facts.readUIntLE(at, length) : facts.readUIntBE(at, length)
  const list = read(4, 4)
  const end = list + 2 <= facts.length ? list + 2 + read(list, 2) * 12 : 0
  for (let at = list + 2; at < end && at + 12 <= facts.length; at += 12)
    if (read(at, 2) === WAY_UP) return read(at + 8, 2) % 9
  return 0
}

const factsWith = (wayUp: number) =>
  Buffer.from([...[0x4d, 0x4d, 0, 42, 0, 0, 0, 8], ...[0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, wayUp, 0, 0, 0, 0, 0, 0]])
