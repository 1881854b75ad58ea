import { type Db } from './database'
import { isDiskFull } from './fullDisk'

interface Recorded {
  id: number
}

const named = new Set<string>()

/** Logs each damaged record once. A full disk is no fault of the record, so that error is rethrown. */
function leaveOut(kind: string, { id }: Recorded, error: unknown): void {
  if (isDiskFull(error)) throw error
  const name = `${kind} ${id}`
  if (named.has(name)) return
  named.add(name)
  console.error(`The ${name} can't be read, and is left out:`, error)
}

/** Like `map`, but skips records for which `make` throws, because one damaged record mustn't break the whole list. */
export function mapSafely<Item extends Recorded, Result>(
  kind: string,
  records: readonly Item[],
  make: (record: Item) => Result,
): Result[] {
  const results: Result[] = []
  for (const record of records) {
    try {
      results.push(make(record))
    } catch (error) {
      leaveOut(kind, record, error)
    }
  }
  return results
}

/**
 * Processes due records, each in its own transaction. `note` marks a record as done even if `work` fails. Otherwise
 * every request would try again.
 */
export function processSafely<Item extends Recorded>(
  db: Db,
  kind: string,
  records: readonly Item[],
  note: (record: Item) => void,
  work: (record: Item) => void,
): void {
  for (const record of records) {
    try {
      db.transaction(() => {
        note(record)
        work(record)
      })
    } catch (error) {
      leaveOut(kind, record, error)
      note(record)
    }
  }
}
