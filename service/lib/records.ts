import { type Db } from './database'
import { isDiskFull } from './fullDisk'

interface Recorded {
  id: number
}

const named = new Set<string>()

/** A full disk is nobody's fault, and passes. */
function leaveOut(kind: string, { id }: Recorded, error: unknown): void {
  if (isDiskFull(error)) throw error
  const name = `${kind} ${id}`
  if (named.has(name)) return
  named.add(name)
  console.error(`The ${name} can't be read, and is left out:`, error)
}

/** What is made of each record. One that is damaged, or that a rule can't read, takes no others along. */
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
 * Work that has fallen due for some records, each for itself. `note` writes that it is done, also when it fails: it would
 * begin anew at every call.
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
