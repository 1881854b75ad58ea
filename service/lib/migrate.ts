import { rmSync } from 'node:fs'

import { type Db, UnusableDatabaseError } from './database'

/** How many steps a file has taken is written in it. */
const stateOf = (db: Db) => db.one<{ user_version: number }>('PRAGMA user_version')!.user_version
export const setSchemaVersion = (db: Db, state: number) => db.exec(`PRAGMA user_version = ${state}`)

/** SQL, or a function for what SQL can't do. */
export type Migration = string | ((db: Db) => void)

/** Takes a file of older tables through the steps that it hasn't taken yet: through all or none, and after a copy. */
export function migrate(db: Db, steps: readonly Migration[]): void {
  const state = stateOf(db)
  if (state === steps.length) return
  const { file } = db.one<{ file: string }>('PRAGMA database_list')!
  if (state > steps.length)
    throw new UnusableDatabaseError(
      `${file} was written by a newer version of this service. Start that version, or have this one use another folder (DATA_DIR).`,
    )
  const copy = `${file}.state-${state}`
  rmSync(copy, { force: true })
  try {
    db.run('VACUUM INTO ?', copy)
  } catch (error) {
    // Half a copy would only take up the room that was missing.
    rmSync(copy, { force: true })
    throw error
  }

  // A table that is built anew would take the rows that hang on the old one along.
  db.exec('PRAGMA foreign_keys = OFF')
  try {
    db.transaction(() => {
      const counters = db.all<{ name: string; seq: number }>('SELECT name, seq FROM sqlite_sequence')
      for (const step of steps.slice(state)) {
        if (typeof step === 'string') db.exec(step)
        else step(db)
      }
      // It would also give the ids of deleted rows away again.
      for (const { name, seq } of counters) {
        db.run('DELETE FROM sqlite_sequence WHERE name = ?', name)
        db.insert('sqlite_sequence', { name, seq })
      }
      const [orphan] = db.all<{ table: string; parent: string }>('PRAGMA foreign_key_check')
      if (orphan) throw new Error(`After these steps, rows of ${orphan.table} miss theirs in ${orphan.parent}.`)
      setSchemaVersion(db, steps.length)
    })
  } finally {
    db.exec('PRAGMA foreign_keys = ON')
  }
}
