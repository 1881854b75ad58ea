import Libsql from 'libsql'

import { isDiskFull, reportError } from './fullDisk'
import { HttpError } from './httpErrors'

export type Value = string | number | boolean | null | Uint8Array
/** Keys are column names written in the code, never text from a request. */
export type Columns = Record<string, Value | undefined>

type Statement = Libsql.Statement<unknown[]>

/** Size of the cache of prepared statements. Updates have one for each combination of columns. */
const KEPT_STATEMENTS = 500

/** The message names the file and what to do. Thrown before anything is written. */
export class UnusableDatabaseError extends Error {}

export class Db {
  private readonly connection: Libsql.Database
  private readonly statements = new Map<string, Statement>()
  /** Called at the end of each transaction. Before a commit, so its writes are part of the transaction. */
  onEnd = (_isKept: boolean) => {}
  private skipsWrites = false

  constructor(file: string) {
    this.connection = new Libsql(file)
    if (!this.isSound())
      throw new UnusableDatabaseError(
        `${file} is damaged. Put back a copy of the whole folder, or move the folder away to start with a new one.`,
      )
  }

  all<Row>(sql: string, ...values: Value[]): Row[] {
    return this.prepare(sql).all(values.map(bindable)) as Row[]
  }

  one<Row>(sql: string, ...values: Value[]): Row | undefined {
    return this.all<Row>(sql, ...values)[0]
  }

  /** Returns the number of changed rows. */
  run(sql: string, ...values: Value[]): number {
    return this.write(sql, values).changes
  }

  /** Returns the new row's id. Undefined columns get their default. */
  insert(table: string, columns: Columns): number {
    const given = present(columns)
    const names = given.map(([name]) => name)
    const sql = `INSERT INTO ${table} (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`
    const values = given.map(([, value]) => value)
    return Number(this.write(sql, values).lastInsertRowid)
  }

  /** Undefined columns stay unchanged. */
  update(table: string, id: number, columns: Columns): void {
    const given = present(columns)
    if (given.length === 0) return
    const changes = given.map(([name]) => `${name} = ?`).join(', ')
    this.run(`UPDATE ${table} SET ${changes} WHERE id = ?`, ...given.map(([, value]) => value), id)
  }

  /** Deletes the user's older rows, so that nobody can fill the disk. Table and column are names from the code. */
  keepNewest(most: number, table: string, timeColumn: string, userId: number): void {
    this.run(
      `DELETE FROM ${table} WHERE userId = ?1 AND rowid NOT IN (
         SELECT rowid FROM ${table} WHERE userId = ?1 ORDER BY ${timeColumn} DESC, rowid DESC LIMIT ?2)`,
      userId,
      most,
    )
  }

  /**
   * Rolls back if `work` throws, except for an `HttpError` with `keepsWrites`. Nested calls join the outer transaction.
   */
  transaction<Result>(work: () => Result): Result {
    if (this.isInTransaction) return work()
    this.connection.exec('BEGIN IMMEDIATE')
    try {
      const result = work()
      this.commit()
      return result
    } catch (error) {
      // On a full disk, SQLite has already rolled back.
      if (error instanceof HttpError && error.keepsWrites && this.isInTransaction) this.commit()
      else this.onEnd(false)
      throw error
    } finally {
      if (this.isInTransaction) this.connection.exec('ROLLBACK')
    }
  }

  /** A transaction for reading. On a full disk, `work` runs again without its writes, such as read receipts. */
  readTransaction<Result>(work: () => Result): Result {
    try {
      return this.transaction(work)
    } catch (error) {
      if (!isDiskFull(error)) throw error
      reportError(error)
      this.skipsWrites = true
      return work()
    } finally {
      this.skipsWrites = false
    }
  }

  get isInTransaction(): boolean {
    return this.connection.inTransaction
  }

  exec(sql: string): void {
    this.connection.exec(sql)
  }

  /** Empties every table and starts all ids anew. */
  clear(): void {
    const tables = this.all<{ name: string }>("SELECT name FROM sqlite_master WHERE type = 'table'")
    this.exec('PRAGMA foreign_keys = OFF')
    this.transaction(() => tables.forEach(({ name }) => this.run(`DELETE FROM ${name}`)))
    this.exec('PRAGMA foreign_keys = ON')
  }

  /** Writes the changes from the write-ahead log into the database file. On a full disk they stay in the log. */
  checkpoint(): void {
    try {
      this.all('PRAGMA wal_checkpoint(TRUNCATE)')
    } catch (error) {
      reportError(error)
    }
  }

  close(): void {
    this.checkpoint()
    this.connection.close()
  }

  private commit(): void {
    this.onEnd(true)
    this.connection.exec('COMMIT')
  }

  private isSound(): boolean {
    try {
      this.connection.exec(
        'PRAGMA busy_timeout = 2000; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON; PRAGMA temp_store = MEMORY',
      )
      return this.one<{ quick_check: string }>('PRAGMA quick_check(1)')?.quick_check === 'ok'
    } catch (error) {
      if (/CORRUPT|NOTADB/.test((error as { code?: string }).code ?? '')) return false
      throw error
    }
  }

  private write(sql: string, values: Value[]) {
    return this.skipsWrites ? { changes: 0, lastInsertRowid: 0 } : this.prepare(sql).run(values.map(bindable))
  }

  private prepare(sql: string): Statement {
    const kept = this.statements.get(sql)
    if (kept) return kept
    const statement = this.connection.prepare(sql)
    this.statements.set(sql, statement)
    const [oldest] = this.statements.keys()
    if (oldest !== undefined && this.statements.size > KEPT_STATEMENTS) this.statements.delete(oldest)
    return statement
  }
}

const present = (columns: Columns) =>
  Object.entries(columns).filter((entry): entry is [string, Value] => entry[1] !== undefined)

// libsql crashes the process if a value is a boolean.
const bindable = (value: Value) => (typeof value === 'boolean' ? Number(value) : value)
