export const EXIF = Buffer.from('Exif\0\0', 'latin1')
const ORIENTATION_TAG = 0x0112

/** 0 if there is none. */
export function readOrientation(content: Buffer): number {
  const tiff = content.subarray(content.indexOf(EXIF) === 0 ? EXIF.length : 0)
  if (tiff.length < 8) return 0
  const read = (at: number, length: number) =>
    tiff[0] === 0x49 ? tiff.readUIntLE(at, length) : tiff.readUIntBE(at, length)
  const list = read(4, 4)
  const end = list + 2 <= tiff.length ? list + 2 + read(list, 2) * 12 : 0
  for (let at = list + 2; at < end && at + 12 <= tiff.length; at += 12)
    if (read(at, 2) === ORIENTATION_TAG) return read(at + 8, 2) % 9
  return 0
}

export const exifWithOrientation = (orientation: number) =>
  Buffer.from([
    ...[0x4d, 0x4d, 0, 42, 0, 0, 0, 8],
    ...[0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0],
  ])
