import { deflateSync } from 'node:zlib'

import { pngChunk } from '../lib/files/stripMetadata'

const SIGNATURE = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1')
const EACH_AS_CHANGE_FROM_ABOVE = 2

/** Packs red, green and blue bytes as a PNG file. */
export function encodePng(width: number, height: number, pixels: Uint8ClampedArray): Buffer {
  const stride = width * 3
  const rows = Buffer.alloc((stride + 1) * height)
  for (let y = 0; y < height; y++) {
    const start = y * (stride + 1)
    rows[start] = EACH_AS_CHANGE_FROM_ABOVE
    for (let x = 0; x < stride; x++) {
      const above = y === 0 ? 0 : pixels[(y - 1) * stride + x]!
      rows[start + 1 + x] = pixels[y * stride + x]! - above
    }
  }
  const header = Buffer.alloc(13)
  header.writeUInt32BE(width, 0)
  header.writeUInt32BE(height, 4)
  header.set([8, 2], 8) // eight bits for each of three colours
  return Buffer.concat([
    SIGNATURE,
    pngChunk('IHDR', header),
    pngChunk('IDAT', deflateSync(rows, { level: 6 })),
    pngChunk('IEND', Buffer.alloc(0)),
  ])
}
