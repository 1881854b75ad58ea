/** A file that came with a message. */
export type Attachment = {
  /** Absolute URL. */
  url: string
  name: string
  mimeType: string
  /** In bytes; 0 if unknown. */
  size: number
}

/** Checks the MIME type and the extension, like `isPdf`. */
export const isSound = ({ mimeType, name }: Attachment): boolean =>
  /^audio\//i.test(mimeType) || /\.(mp3|m4a|aac|wav|ogg|flac)$/i.test(name)

export const isPdf = ({ mimeType, name }: Attachment): boolean => /pdf/i.test(mimeType) || /\.pdf$/i.test(name)

const TYPES_BY_ENDING: [RegExp, string][] = [
  [/\.pdf$/i, 'application/pdf'],
  [/\.gif$/i, 'image/gif'],
  [/\.png$/i, 'image/png'],
  [/\.jpe?g$/i, 'image/jpeg'],
  [/\.webp$/i, 'image/webp'],
  [/\.(mp3|m4a|aac|wav|ogg|flac)$/i, 'audio/mpeg'],
  [/\.mp4$/i, 'video/mp4'],
]

export const UNKNOWN_TYPE = 'application/octet-stream'

export const guessMimeType = (fileName: string): string =>
  TYPES_BY_ENDING.find(([ending]) => ending.test(fileName))?.[1] ?? UNKNOWN_TYPE

const UNITS = ['KB', 'MB', 'GB']

/** "999 B", "1.5 KB", "50.0 MB". */
export function formatBytes(bytes: number): string {
  if (!(bytes > 0)) return '0 B'
  if (bytes < 1024) return `${bytes} B`
  let size = bytes / 1024
  let unit = 0
  for (; size >= 1024 && unit < UNITS.length - 1; unit++) size /= 1024
  return `${size.toFixed(1)} ${UNITS[unit]}`
}
