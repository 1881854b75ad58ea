import Libsql from 'libsql'

import { Refusal } from './refusal'

export type Value = string | number | boolean | null | Uint8Array
/** Keys are column names written in the code, never text from a request. */
export type Columns = Record<string, Value | undefined>

type Statement = Libsql.Statement<unknown[]>

export class Db {
  private readonly connection: Libsql.Database
  private readonly statements = new Map<string, Statement>()

  constructor(file: string) {
    this.connection = new Libsql(file)
    this.connection.exec(
      'PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON; PRAGMA busy_timeout = 2000',
    )
  }

  all<Row>(sql: string, ...values: Value[]): Row[] {
    return this.prepare(sql).all(values.map(bindable)) as Row[]
  }

  one<Row>(sql: string, ...values: Value[]): Row | undefined {
    return this.all<Row>(sql, ...values)[0]
  }

  /** Gives the number of changed rows. */
  run(sql: string, ...values: Value[]): number {
    return this.prepare(sql).run(values.map(bindable)).changes
  }

  /** Gives the new row's id. Columns without a value keep their default. */
  insert(table: string, columns: Columns): number {
    const given = present(columns)
    const names = given.map(([name]) => name)
    const sql = `INSERT INTO ${table} (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`
    return Number(this.prepare(sql).run(given.map(([, value]) => bindable(value))).lastInsertRowid)
  }

  /** Columns without a value stay as they are. */
  update(table: string, id: number, columns: Columns): void {
    const given = present(columns)
    if (given.length === 0) return
    const changes = given.map(([name]) => `${name} = ?`).join(', ')
    this.run(`UPDATE ${table} SET ${changes} WHERE id = ?`, ...given.map(([, value]) => value), id)
  }

  /** All or nothing, but for a refusal that keeps its writes; inside another transaction it is a part of that one. */
  transaction<Result>(work: () => Result): Result {
    if (this.connection.inTransaction) return work()
    this.connection.exec('BEGIN IMMEDIATE')
    try {
      const result = work()
      this.connection.exec('COMMIT')
      return result
    } catch (error) {
      const keeps = error instanceof Refusal && error.keepsWrites
      this.connection.exec(keeps ? 'COMMIT' : 'ROLLBACK')
      throw error
    }
  }

  exec(sql: string): void {
    this.connection.exec(sql)
  }

  /** Empties every table and starts all ids anew. */
  clear(): void {
    const tables = this.all<{ name: string }>("SELECT name FROM sqlite_master WHERE type = 'table'")
    this.exec('PRAGMA foreign_keys = OFF')
    this.transaction(() => tables.forEach(({ name }) => this.run(`DELETE FROM ${name}`)))
    this.exec('PRAGMA foreign_keys = ON; PRAGMA busy_timeout = 2000')
  }

  close(): void {
    this.connection.close()
  }

  private prepare(sql: string): Statement {
    let statement = this.statements.get(sql)
    if (!statement) this.statements.set(sql, (statement = this.connection.prepare(sql)))
    return statement
  }
}

const present = (columns: Columns) =>
  Object.entries(columns).filter((entry): entry is [string, Value] => entry[1] !== undefined)

// The driver ends the whole process when it is handed a boolean.
const bindable = (value: Value) => (typeof value === 'boolean' ? Number(value) : value)
