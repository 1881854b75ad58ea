export interface FileType {
  extension: string
  mimeType: string
}

const ascii = (bytes: Buffer, from: number, to: number) => bytes.toString('latin1', from, to)

const KNOWN: { extension: string; mimeType: string; fits: (bytes: Buffer) => boolean }[] = [
  { extension: 'jpg', mimeType: 'image/jpeg', fits: bytes => bytes.readUIntBE(0, 3) === 0xffd8ff },
  { extension: 'png', mimeType: 'image/png', fits: bytes => ascii(bytes, 1, 8) === 'PNG\r\n\x1a\n' },
  {
    extension: 'webp',
    mimeType: 'image/webp',
    fits: bytes => ascii(bytes, 0, 4) === 'RIFF' && ascii(bytes, 8, 12) === 'WEBP',
  },
  { extension: 'gif', mimeType: 'image/gif', fits: bytes => ascii(bytes, 0, 4) === 'GIF8' },
  { extension: 'pdf', mimeType: 'application/pdf', fits: bytes => ascii(bytes, 0, 5) === '%PDF-' },
  { extension: 'm4a', mimeType: 'audio/mp4', fits: bytes => ascii(bytes, 4, 11) === 'ftypM4A' },
  { extension: 'mov', mimeType: 'video/quicktime', fits: bytes => ascii(bytes, 4, 10) === 'ftypqt' },
  { extension: 'heic', mimeType: 'image/heic', fits: bytes => /^ftyp(heic|heix|mif1)/.test(ascii(bytes, 4, 12)) },
  { extension: 'mp4', mimeType: 'video/mp4', fits: bytes => ascii(bytes, 4, 8) === 'ftyp' },
  { extension: 'webm', mimeType: 'video/webm', fits: bytes => bytes.readUInt32BE(0) === 0x1a45dfa3 },
  {
    extension: 'wav',
    mimeType: 'audio/wav',
    fits: bytes => ascii(bytes, 0, 4) === 'RIFF' && ascii(bytes, 8, 12) === 'WAVE',
  },
  { extension: 'ogg', mimeType: 'audio/ogg', fits: bytes => ascii(bytes, 0, 4) === 'OggS' },
  {
    extension: 'mp3',
    mimeType: 'audio/mpeg',
    fits: bytes => ascii(bytes, 0, 3) === 'ID3' || (bytes.readUInt16BE(0) & 0xffe6) === 0xffe2,
  },
]

const UNKNOWN: FileType = { extension: 'bin', mimeType: 'application/octet-stream' }

/** Detects the type from the content. A claimed type or name could pass HTML off as a picture. */
export function typeOf(bytes: Buffer): FileType {
  if (bytes.length < 12) return UNKNOWN
  const { extension, mimeType } = KNOWN.find(({ fits }) => fits(bytes)) ?? UNKNOWN
  return { extension, mimeType }
}

export const isPhoto = ({ extension }: FileType) => ['jpg', 'png', 'webp'].includes(extension)
