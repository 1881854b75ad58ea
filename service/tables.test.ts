import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { Db, UnusableDatabaseError } from './lib/database'
import { migrate } from './lib/migrate'
import { createTables, migrateTables } from './tables'

let folder: string
beforeAll(() => (folder = mkdtempSync(join(tmpdir(), 'tables-'))))
afterAll(() => rmSync(folder, { recursive: true }))

/** The first version of the tables, which the oldest database files still have. */
const firstTables = readFileSync(join(__dirname, 'testing/firstTables.sql'), 'utf8')

const TABLES = "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'"
const tablesOf = (db: Db) => db.all<{ name: string }>(TABLES).map(({ name }) => name)

/** Adds a row to each table, which refers to the first rows of others. */
function fill(db: Db): void {
  db.exec('PRAGMA foreign_keys = OFF')
  for (const table of tablesOf(db)) {
    const columns = db.all<{ name: string }>('SELECT name FROM pragma_table_info(?)', table)
    db.insert(table, Object.fromEntries(columns.map(({ name }) => [name, 1])))
  }
  db.exec('PRAGMA foreign_keys = ON')
}

const countRows = (db: Db) =>
  tablesOf(db).map(table => [table, db.one<{ rows: number }>(`SELECT count(*) AS rows FROM ${table}`)!.rows])

/** Columns, references and indexes, independent of order and formatting. */
const shapeOf = (db: Db) =>
  [
    'SELECT t.name AS "table", c.name, c.type, c."notnull", c.dflt_value, c.pk FROM tables t, pragma_table_info(t.name) c',
    'SELECT t.name AS "table", k."from", k."table" AS "to", k.on_delete FROM tables t, pragma_foreign_key_list(t.name) k',
    `SELECT t.name AS "table", i.name, i."unique", i.partial, (SELECT group_concat(name) FROM pragma_index_info(i.name))
     FROM tables t, pragma_index_list(t.name) i`,
  ].map(sql => db.all(`WITH tables AS (${TABLES}) ${sql} ORDER BY 1, 2`))

test('migrations turn the oldest database into the current schema without losing rows', () => {
  const db = new Db(join(folder, 'first.db'))
  db.exec(firstTables)
  fill(db)
  // A migration has renamed one table.
  const rows = countRows(db).map(([table, count]) => [table === 'favourites' ? 'favorites' : table, count])
  migrateTables(db)
  expect(countRows(db)).toEqual(expect.arrayContaining(rows))
  const fresh = new Db(':memory:')
  createTables(fresh)
  expect(shapeOf(db)).toEqual(shapeOf(fresh))
  migrateTables(fresh)
  for (const each of [db, fresh]) each.close()
})

test('a migration restores sales whose listing was deleted, but no other deals', () => {
  const db = new Db(join(folder, 'sales.db'))
  db.exec(firstTables)
  fill(db)
  const gone = { listingId: null, buyerId: 1, sellerId: 1, status: 'CANCELLED', createdAt: 1, updatedAt: 1 }
  db.insert('deals', { ...gone, id: 2, closedAt: 5 })
  db.insert('deals', { ...gone, id: 3, closedAt: 5 })
  db.insert('deals', { ...gone, id: 4 })
  const bid = { senderId: 1, amount: 900_000, createdAt: 1 }
  db.insert('dealBids', { ...bid, dealId: 2, state: 'ACCEPTED' })
  db.insert('dealBids', { ...bid, dealId: 3, state: 'OPEN' })
  migrateTables(db)
  expect(db.all('SELECT id, status, listingTitle FROM deals WHERE id > 1')).toEqual([
    { id: 2, status: 'FINALIZED', listingTitle: 'Nieruchomość' },
  ])
  db.close()
})

test('a migration releases auction winners if the home was sold to another buyer or auctioned again', () => {
  const db = new Db(join(folder, 'wins.db'))
  db.exec(firstTables)
  fill(db)
  const copy = (table: string, change: object) =>
    db.insert(table, { ...db.one<object>(`SELECT * FROM ${table}`), ...change })
  copy('users', { id: 2, email: 'other', phone: 'other' })
  const homes = { boughtByWinner: 2, boughtByAnother: 3, auctionedAgain: 4, unsold: 5 }
  for (const id of Object.values(homes)) {
    copy('listings', { id, state: 'ARCHIVED' })
    copy('auctions', { id, listingId: id })
    copy('auctionBids', { id, auctionId: id })
  }
  const sale = { status: 'FINALIZED', closedAt: 5 }
  copy('deals', { ...sale, id: 2, listingId: homes.boughtByWinner })
  copy('deals', { ...sale, id: 3, listingId: homes.boughtByAnother, buyerId: 2 })
  copy('auctions', { id: 6, listingId: homes.auctionedAgain })
  migrateTables(db)
  expect(db.all('SELECT id FROM auctions WHERE isWinOver')).toEqual([{ id: 3 }, { id: 4 }])
  expect(db.all("SELECT id FROM listings WHERE state = 'SOLD'")).toEqual([{ id: 2 }, { id: 3 }])
  db.close()
})

test('migrations run once, all or none, after a backup, and never on a newer database', () => {
  const file = join(folder, 'steps.db')
  const db = new Db(file)
  db.exec(`
    CREATE TABLE homes (id INTEGER PRIMARY KEY AUTOINCREMENT, city TEXT);
    CREATE TABLE photos (homeId INTEGER NOT NULL REFERENCES homes ON DELETE CASCADE);
    INSERT INTO homes VALUES (1, 'Łódź'), (9, 'Sopot');
    INSERT INTO photos VALUES (1);
    DELETE FROM homes WHERE id = 9;
  `)
  const rebuild = `
    CREATE TABLE newHomes (id INTEGER PRIMARY KEY AUTOINCREMENT, city TEXT NOT NULL DEFAULT '');
    INSERT INTO newHomes SELECT id, city FROM homes;
    DROP TABLE homes;
    ALTER TABLE newHomes RENAME TO homes;
  `
  const addRooms = 'ALTER TABLE homes ADD COLUMN rooms INTEGER'
  jest.spyOn(db, 'run').mockImplementationOnce((_sql, copy) => {
    writeFileSync(String(copy), 'half')
    throw new Error('disk is full')
  })
  expect(() => migrate(db, [rebuild])).toThrow('full')
  expect(existsSync(`${file}.state-0`)).toBe(false)
  expect(() => migrate(db, [rebuild, 'DELETE FROM homes'])).toThrow('rows of photos')
  migrate(db, [rebuild])
  migrate(db, [rebuild, addRooms])
  db.insert('homes', { city: 'Gdynia' })
  expect(db.all('SELECT * FROM homes, photos')).toEqual([
    { id: 1, city: 'Łódź', rooms: null, homeId: 1 },
    { id: 10, city: 'Gdynia', rooms: null, homeId: 1 },
  ])
  expect(() => db.insert('photos', { homeId: 5 })).toThrow('FOREIGN KEY')
  expect([0, 1, 2].map(state => existsSync(`${file}.state-${state}`))).toEqual([true, true, false])
  expect(() => migrate(db, [rebuild])).toThrow(UnusableDatabaseError)
  db.close()
})
