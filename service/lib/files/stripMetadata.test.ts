import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Readable } from 'node:stream'

import fc from 'fast-check'

import { HttpError } from '../httpErrors'
import { Files } from './files'
import { pngChunk, stripMetadata } from './stripMetadata'

const bytes = (...parts: (string | number[])[]) =>
  Buffer.concat(parts.map(part => (typeof part === 'string' ? Buffer.from(part, 'latin1') : Buffer.from(part))))

// EXIF in little-endian order, like most phones. The second of two entries points to the GPS data.
const FACTS = bytes(
  'II',
  [42, 0, 8, 0, 0, 0, 2, 0],
  [0x12, 0x01, 3, 0, 1, 0, 0, 0, 6, 0, 0, 0],
  [0x25, 0x88, 4, 0, 1, 0, 0, 0, 38, 0, 0, 0],
  [0, 0, 0, 0],
  'GPS 52.2297',
)
const WAY_UP = bytes([0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0])

const segment = (kind: number, content: Buffer) =>
  Buffer.concat([Buffer.from([0xff, kind, 0, content.length + 2]), content])
const jpeg = (facts: Buffer[], rest: Buffer) => {
  const frame = segment(0xc0, bytes([8, 0, 9, 0, 16, 1]))
  const profile = segment(0xe2, bytes('ICC_PROFILE\0colours'))
  // Entropy-coded data with a stuffed byte and a restart marker, then a second scan.
  const coded = bytes([0xff, 0xda, 0, 3, 1, 7, 0xff, 0, 0xe1, 0xff, 0xd0, 9], [0xff, 0xda, 0, 3, 1, 5], [0xff, 0xd9])
  return Buffer.concat([bytes([0xff, 0xd8]), ...facts, profile, frame, coded, rest])
}

const chunk = (kind: string, content: Buffer) => {
  const length = Buffer.alloc(4)
  length.writeUInt32LE(content.length)
  return Buffer.concat([bytes(kind), length, content, Buffer.alloc(content.length % 2)])
}
const webp = (flags: number, facts: Buffer[]) =>
  chunk('RIFF', Buffer.concat([bytes('WEBP'), chunk('VP8X', bytes([flags, 0, 0, 0, 15, 0, 0, 8, 0, 0])), ...facts]))

const drawing = readFileSync('assets/images/favicon.png')
const png = (facts: Buffer[], rest: Buffer) =>
  Buffer.concat([drawing.subarray(0, 33), ...facts, drawing.subarray(33), rest])

const written = bytes([0x4d, 0x4d, 0, 42, 0, 0, 0, 8, 0, 1], [...WAY_UP], [0, 0, 0, 0])
const film = bytes('film GPS')
const picture = chunk('VP8 ', bytes([1, 2, 3, 4, 5, 6, 16, 0, 9, 0, 7]))

const number = (value: number) => [value >> 24, value >> 16, value >> 8, value]
const box = (kind: string, ...content: Buffer[]) => {
  const body = Buffer.concat(content)
  return Buffer.concat([bytes(number(body.length + 8), kind), body])
}
const items = (...kinds: string[]) => {
  const entries = kinds.map((kind, index) => box('infe', bytes([2, 0, 0, 0, 0, index, 0, 0], kind, [0])))
  return box('iinf', bytes([0, 0, 0, 0, 0, kinds.length]), ...entries)
}
type Place = [method: number, base: number, ...extents: [at: number, length: number][]]
const places = (...places: Place[]) => {
  const entries = places.map(([method, base, ...extents], index) =>
    bytes([0, index, 0, method, 0, 0, ...number(base), 0, extents.length], extents.flat().flatMap(number)),
  )
  return box('iloc', bytes([1, 0, 0, 0, 0x44, 0x40, 0, places.length]), ...entries)
}
/** EXIF in two extents around the picture, and XMP in its own box. */
const heic = (exif: Buffer, xmp: Buffer) => {
  const start = bytes([0, 0, 0, 16], 'ftypheic', [0, 0, 0, 0])
  const meta = (data: number) => {
    const exifPlace: Place = [0, data, [0, 20], [20 + picture.length, exif.length - 20]]
    const all = places([0, data, [20, picture.length]], exifPlace, [1, 0, [0, xmp.length]])
    return box('meta', bytes([0, 0, 0, 0]), all, items('hvc1', 'Exif', 'mime\0application/rdf+xml'), box('idat', xmp))
  }
  const data = box('mdat', exif.subarray(0, 20), picture, exif.subarray(20))
  return Buffer.concat([start, meta(start.length + meta(0).length + 8), data])
}
const padded = (content: Buffer) => Buffer.concat([content, Buffer.alloc(99 - content.length, ' ')])
const exifItem = (facts: Buffer) => padded(Buffer.concat([bytes([0, 0, 0, 6], 'Exif\0\0'), facts]))

const video = (kind: string, facts: Buffer) =>
  Buffer.concat([
    bytes([0, 0, 0, 16], 'ftypqt  ', [0, 0, 0, 0]),
    box('moov', box('trak', box(kind, facts)), box(kind, facts)),
    box('mdat', picture),
  ])

const CASES: [kind: string, sent: Buffer, kept: Buffer][] = [
  [
    'jpg',
    jpeg(
      [
        segment(0xe1, Buffer.concat([bytes('Exif\0\0'), FACTS])),
        segment(0xe1, bytes('http://ns.adobe.com/xap/1.0/\0GPS')),
        segment(0xed, bytes('Photoshop 3.0\0GPS')),
        segment(0xe2, bytes('MPF\0GPS')),
        segment(0xfe, bytes('GPS')),
      ],
      film,
    ),
    jpeg([segment(0xe1, Buffer.concat([bytes('Exif\0\0'), written]))], Buffer.alloc(0)),
  ],
  [
    'png',
    png([pngChunk('eXIf', FACTS), ...['iTXt', 'tEXt', 'zTXt'].map(kind => pngChunk(kind, bytes('GPS')))], film),
    png([pngChunk('eXIf', written)], Buffer.alloc(0)),
  ],
  [
    'webp',
    Buffer.concat([webp(0x1c, [picture, chunk('EXIF', FACTS), chunk('XMP ', bytes('GPS'))]), film]),
    webp(0x18, [picture, chunk('EXIF', written)]),
  ],
  [
    'heic',
    heic(exifItem(FACTS), padded(bytes('GPS'))),
    heic(exifItem(written), padded(bytes('<x:xmpmeta xmlns:x="adobe:ns:meta/"/>'))),
  ],
  ['mov', video('udta', film), video('free', Buffer.alloc(film.length))],
]

const folder = mkdtempSync(join(tmpdir(), 'pictures-'))
afterAll(() => rmSync(folder, { recursive: true }))

test.each(CASES)(
  'a stored %s keeps its visible content, but no metadata such as the location',
  async (_, sent, kept) => {
    const files = new Files(folder)
    for (const picture of [sent, kept]) {
      const { path, size } = await files.receive(Readable.from([picture]))
      expect(readFileSync(path).equals(kept)).toBe(true)
      expect(size).toBe(kept.length)
    }
  },
)

test('keeps all image data of a photo of several megabytes', async () => {
  const small = CASES[0]![2]
  const photo = Buffer.concat([small.subarray(0, -2), Buffer.alloc(3e6, 5), small.subarray(-2)])
  expect(Buffer.concat(await stripMetadata.jpg!(Buffer.concat([photo, film]))).equals(photo)).toBe(true)
})

test('either strips or refuses a damaged file, without any other error', async () => {
  const damage = fc.record({ end: fc.nat(), at: fc.nat(), value: fc.nat(255) })
  await fc.assert(
    fc.asyncProperty(fc.constantFrom(...CASES), fc.array(damage, { maxLength: 4 }), async ([kind, sent], damages) => {
      let file = Buffer.from(sent)
      for (const { end, at, value } of damages) {
        file[at % Math.min(file.length, 200)] = value
        file = file.subarray(0, Math.max(12, end % (2 * file.length)))
      }
      try {
        expect(Buffer.concat(await stripMetadata[kind]!(file)).length).toBeLessThanOrEqual(file.length + 100)
      } catch (error) {
        if (!(error instanceof HttpError)) throw error
      }
    }),
    { numRuns: 3000 },
  )
})

test('refuses images above 120 megapixels, and files that would take too long to parse', async () => {
  const endless = (from: Buffer, at: number, ...size: number[]) => {
    const file = Buffer.from(from)
    file.set(size, at)
    return file
  }
  const [jpg, , web] = CASES.map(([, , kept]) => kept)
  const frame = jpg!.indexOf(bytes([0xff, 0xc0]))
  await expect(stripMetadata.jpg!(endless(jpg!, frame + 5, 0x40, 0, 0x40, 0))).rejects.toThrow('120 megapikseli')
  await expect(stripMetadata.png!(endless(drawing, 16, 0, 0, 0x40, 0, 0, 0, 0x40, 0))).rejects.toThrow(
    '120 megapikseli',
  )
  await expect(stripMetadata.webp!(endless(web!, 24, 0, 0x40, 0, 0, 0x40, 0))).rejects.toThrow('120 megapikseli')
  await expect(stripMetadata.gif!(bytes('GIF89a', [0, 0x40, 0, 0x40, 0, 0]))).rejects.toThrow('120 megapikseli')
  const parts = Buffer.concat([drawing.subarray(0, 33), ...Array<Buffer>(200_000).fill(pngChunk('tRNS', bytes('')))])
  await expect(stripMetadata.png!(parts)).rejects.toThrow(HttpError)
  const overlapping = Buffer.concat([items('Exif'), places([0, 0, [0, 999], [0, 999]])])
  await expect(stripMetadata.heic!(overlapping)).rejects.toThrow(HttpError)
})
