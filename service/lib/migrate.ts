import { rmSync } from 'node:fs'

import { type Db, UnusableDatabaseError } from './database'

/** `user_version` is a number in the header of SQLite files. Here, it counts the migrations that have run. */
const stateOf = (db: Db) => db.one<{ user_version: number }>('PRAGMA user_version')!.user_version
export const setSchemaVersion = (db: Db, state: number) => db.exec(`PRAGMA user_version = ${state}`)

/** SQL, or a function for anything that SQL can't do. */
export type Migration = string | ((db: Db) => void)

/** Runs pending migrations in one transaction, after a backup. */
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
    // A partial backup would only waste disk space, which may have been the problem.
    rmSync(copy, { force: true })
    throw error
  }

  // Otherwise dropping a table to rebuild it would cascade to all rows that refer to it.
  db.exec('PRAGMA foreign_keys = OFF')
  try {
    db.transaction(() => {
      const counters = db.all<{ name: string; seq: number }>('SELECT name, seq FROM sqlite_sequence')
      for (const step of steps.slice(state)) {
        if (typeof step === 'string') db.exec(step)
        else step(db)
      }
      // A rebuilt table would start its counter anew and reuse the ids of deleted rows.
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
