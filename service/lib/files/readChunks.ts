import { setImmediate as letOthersIn } from 'node:timers/promises'

import { httpErrors } from '../httpErrors'

/** Far more than any photo or video has. */
const MAX_PARTS = 100_000
/** Time in ms after which other requests get a turn. */
const TURN_MS = 5

/** `read` gets the offset of a part and returns that of the next. */
export async function readChunks(file: Buffer, start: number, read: (at: number) => number): Promise<void> {
  let turnEnd = performance.now() + TURN_MS
  let at = start
  for (let part = 0; at < file.length; part++) {
    if (part === MAX_PARTS) throw httpErrors.wrongType()
    at = read(at)
    if (performance.now() < turnEnd) continue
    await letOthersIn()
    turnEnd = performance.now() + TURN_MS
  }
}
