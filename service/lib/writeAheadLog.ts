import { existsSync, readFileSync } from 'node:fs'

// SQLite silently ignores everything after the first damaged frame of its write-ahead log, which loses the latest
// commits. If the database file is missing, it deletes the log and starts an empty database. These checks detect both
// cases first.

/** The last bit is the byte order of the checksums. */
const MAGIC = 0x377f0682
const HEADER = 32
const FRAME_HEADER = 24

/** Whether a write-ahead log contains any commit. */
export function holdsChanges(file: string): boolean {
  const log = existsSync(file) ? readFileSync(file) : Buffer.alloc(0)
  if (log.length < HEADER) return false
  const frameSize = FRAME_HEADER + log.readUInt32BE(8)
  for (let frame = HEADER; frame + frameSize <= log.length; frame += frameSize)
    if (log.readUInt32BE(frame + 4) > 0) return true
  return false
}

/**
 * Whether a write-ahead log contains commits after a damaged frame. A damaged last frame is harmless, because it was
 * never fully written.
 */
export function losesChanges(file: string): boolean {
  const log = existsSync(file) ? readFileSync(file) : Buffer.alloc(0)
  if (log.length < HEADER) return log.length > 0
  const magic = log.readUInt32BE(0)
  const isBigEndian = magic === MAGIC + 1
  const readWord = (at: number) => (isBigEndian ? log.readUInt32BE(at) : log.readUInt32LE(at))
  let sums: [number, number] = [0, 0]
  const add = (start: number, end: number) => {
    let [a, b] = sums
    for (let at = start; at < end; at += 8) {
      a = (a + readWord(at) + b) >>> 0
      b = (b + readWord(at + 4) + a) >>> 0
    }
    sums = [a, b]
  }
  const isSumAt = (at: number) => log.readUInt32BE(at) === sums[0] && log.readUInt32BE(at + 4) === sums[1]

  add(0, 24)
  if ((magic !== MAGIC && !isBigEndian) || !isSumAt(24)) return true
  const frameSize = FRAME_HEADER + log.readUInt32BE(8)
  const salt = log.subarray(16, 24)
  let isReadable = true
  for (let frame = HEADER; frame + frameSize <= log.length; frame += frameSize) {
    // Frames with an older salt are left over from before the last checkpoint.
    const isPresent = log.subarray(frame + 8, frame + 16).equals(salt)
    if (isReadable && isPresent) {
      add(frame, frame + 8)
      add(frame + FRAME_HEADER, frame + frameSize)
    }
    const endsTransaction = log.readUInt32BE(frame + 4) > 0
    if (isPresent && !isReadable && endsTransaction) return true
    isReadable &&= isPresent && isSumAt(frame + 16)
  }
  return false
}
