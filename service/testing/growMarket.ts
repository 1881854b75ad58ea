import { type Db } from '../lib/database'
import { OPEN } from '../listings/store'

/** Fills the market up to `count` open listings with varied copies of the existing ones. */
export function growMarket(db: Db, count: number, now = Date.now()): void {
  const columns = db
    .all<{ name: string }>("SELECT name FROM pragma_table_info('listings') WHERE name <> 'id'")
    .map(({ name }) => name)
  const others: Record<string, string> = {
    title: 'title || hex(randomblob(20))',
    description: 'description || hex(randomblob(20))',
    publishedAt: 'publishedAt - abs(random() % 1000000000)',
    lat: 'lat + random() % 1000 / 8000.0',
    lng: 'lng + random() % 1000 / 5000.0',
  }
  db.run(
    `WITH RECURSIVE rounds (round) AS (SELECT 1 UNION ALL SELECT round + 1 FROM rounds WHERE round < 1000)
     INSERT INTO listings (${columns}) SELECT ${columns.map(name => others[name] ?? name)} FROM listings, rounds
     WHERE ${OPEN} LIMIT ?`,
    now,
    count - db.one<{ open: number }>(`SELECT count(*) AS open FROM listings WHERE ${OPEN}`, now)!.open,
  )
}
