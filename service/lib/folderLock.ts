import { accessSync, constants } from 'node:fs'
import { join } from 'node:path'

import Libsql from 'libsql'

import { UnusableDatabaseError } from './database'

/**
 * Locks the folder against a second service. Returns a function that unlocks it. The lock also ends with the process,
 * even after a crash, so the remaining file does no harm.
 */
export function lockFolder(folder: string): () => void {
  // libsql would fail without an error code.
  accessSync(folder, constants.W_OK)
  const lock = new Libsql(join(folder, 'in-use.db'))
  try {
    lock.exec('PRAGMA journal_mode = OFF; BEGIN EXCLUSIVE')
  } catch (error) {
    lock.close()
    if ((error as { code?: string }).code !== 'SQLITE_BUSY') throw error
    throw new UnusableDatabaseError(
      `Another service is using ${folder}: stop it, or give this one a folder of its own with DATA_DIR.`,
    )
  }
  return () => lock.close()
}
