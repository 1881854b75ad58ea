import { type Db } from '../../lib/database'
import { type ListingRow, findListings } from '../store'

const mark = (when: string, ids: string) =>
  `CREATE TEMP TRIGGER mark${when.replace(/\W/g, '')} AFTER ${when} BEGIN
     INSERT OR IGNORE INTO changedListings ${ids};
   END;`

/**
 * Triggers that record which listings a write has changed, so that no writer has to invalidate the cache. Changes of the
 * view count are ignored.
 */
const MARKS = `
  CREATE TEMP TABLE changedListings (id INTEGER PRIMARY KEY);
  ${mark('INSERT ON main.listings', 'VALUES (new.id)')}
  ${mark('UPDATE ON main.listings WHEN new.views = old.views', 'VALUES (new.id)')}
  ${mark('DELETE ON main.listings', 'VALUES (old.id)')}
  ${mark('INSERT ON main.legalChecks', 'VALUES (new.listingId)')}
  ${mark('UPDATE ON main.legalChecks', 'VALUES (new.listingId)')}
  ${mark('DELETE ON main.legalChecks', 'VALUES (old.listingId)')}
  ${mark('UPDATE OF name, email, role, isPartner, companyName ON main.users', 'SELECT id FROM listings WHERE userId = new.id')}
  INSERT INTO changedListings SELECT id FROM listings;
`

type Published = Pick<ListingRow, 'id' | 'publishedAt'>

/** A changed listing is a new object with a new revision. */
export type CachedListing = ListingRow & { revision: number }

/** Returns 0 for a damaged time, because NaN would break the sort order of all listings. */
export const publishedTime = ({ publishedAt }: Published) => Number(publishedAt) || 0

const compareNewest = (a: Published, b: Published) => publishedTime(b) - publishedTime(a) || b.id - a.id

/** Index of the first listing after this one, by binary search in a list with the newest first. */
export function indexAfter(listings: readonly CachedListing[], place: Published): number {
  let [start, end] = [0, listings.length]
  while (start < end) {
    const middle = (start + end) >> 1
    if (compareNewest(place, listings[middle]!) < 0) end = middle
    else start = middle + 1
  }
  return start
}

/** Clients that missed more changes than this download the whole catalogue again. */
const REMEMBERED_CHANGES = 50_000

/**
 * All listings in memory, because they are read far more often than written. Only changed ones are read again; `views`
 * may be stale.
 */
export class ListingCache {
  private readonly byId = new Map<number, CachedListing>()
  private newestFirst: readonly CachedListing[] = []
  private version = 0
  private revision = 0
  /** Ids of changed and expired listings, the latest last. `forgotten` counts the older ones that were dropped. */
  private changes: number[] = []
  private forgotten = 0
  /** The period around the last check in which no listing expires. */
  private span = { start: Infinity, end: -Infinity }
  /** Expired listings are in `changes` up to this time. */
  private lookedAt = Infinity

  constructor(private readonly db: Db) {}

  /** Call after the tables are created. */
  open(): void {
    this.db.exec(MARKS)
    this.catchUp()
  }

  /** Newest publication first. Inside a transaction, the state before it, because it may still be rolled back. */
  listings(): readonly CachedListing[] {
    this.catchUp()
    return this.newestFirst
  }

  /** A version number of all lists: changes when a listing has changed or expired. */
  versionAt(now: number): number {
    this.catchUp()
    if (now >= this.span.start && now < this.span.end) return this.version
    this.span = { start: -Infinity, end: Infinity }
    const ranOut: number[] = []
    for (const { id, expiresAt } of this.newestFirst) {
      const end = Number(expiresAt)
      // Null or damaged.
      if (!end) continue
      if (end <= now) this.span.start = Math.max(this.span.start, end)
      else this.span.end = Math.min(this.span.end, end)
      if (end <= now && end > this.lookedAt) ranOut.push(id)
    }
    this.lookedAt = now
    this.recordChanges(ranOut)
    return ++this.version
  }

  /** Number of changes since the start. */
  changeCount(): number {
    this.catchUp()
    return this.forgotten + this.changes.length
  }

  /** The changes that follow the first `count`. Null if they are no longer remembered. */
  changesAfter(count: number, most: number): number[] | null {
    const start = count - this.forgotten
    return start < 0 ? null : this.changes.slice(start, start + most)
  }

  /** Undefined if the listing was deleted. */
  listing(id: number): CachedListing | undefined {
    return this.byId.get(id)
  }

  catchUp(): void {
    if (this.db.isInTransaction) return
    const changed = this.db.all<{ id: number }>('SELECT id FROM changedListings')
    if (changed.length === 0) return
    const ids = changed.map(({ id }) => id)
    // A copy, because a response may still be iterating over the old list.
    const newestFirst = [...this.newestFirst]
    for (const id of ids) {
      const before = this.byId.get(id)
      if (before) newestFirst.splice(indexAfter(newestFirst, before) - 1, 1)
      this.byId.delete(id)
    }
    for (const found of findListings(this.db, 'listings.id IN (SELECT id FROM changedListings)')) {
      // Copied into a plain object: reading properties of the driver's own objects is several times slower.
      const listing = { ...found, revision: ++this.revision }
      this.byId.set(listing.id, listing)
      newestFirst.splice(indexAfter(newestFirst, listing), 0, listing)
    }
    this.db.run('DELETE FROM changedListings')
    this.newestFirst = newestFirst
    this.recordChanges(ids)
    this.span = { start: Infinity, end: -Infinity }
  }

  private recordChanges(ids: readonly number[]): void {
    const changes = [...this.changes, ...ids]
    this.changes = changes.slice(-REMEMBERED_CHANGES)
    this.forgotten += changes.length - this.changes.length
  }
}
