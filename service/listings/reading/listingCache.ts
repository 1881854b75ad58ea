import { type Db } from '../../lib/database'
import { type Listing, findListings } from '../store'

const mark = (when: string, ids: string) =>
  `CREATE TEMP TRIGGER mark${when.replace(/\W/g, '')} AFTER ${when} BEGIN
     INSERT OR IGNORE INTO changedListings ${ids};
   END;`

/** The database itself marks what lists of listings show, whoever changes it. Views don't count. */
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

type Published = Pick<Listing, 'id' | 'publishedAt'>

/** Read again, a listing becomes another object with another revision. */
export type CachedListing = Listing & { revision: number }

/** A number also for a damaged listing, which would bring all others out of their order. */
export const publishedTime = ({ publishedAt }: Published) => Number(publishedAt) || 0

const compareNewest = (a: Published, b: Published) => publishedTime(b) - publishedTime(a) || b.id - a.id

/** Where the listings begin that come after this one, in a list with the newest first. */
export function indexAfter(listings: readonly CachedListing[], place: Published): number {
  let [start, end] = [0, listings.length]
  while (start < end) {
    const middle = (start + end) >> 1
    if (compareNewest(place, listings[middle]!) < 0) end = middle
    else start = middle + 1
  }
  return start
}

/** Whoever missed more than these reads the whole market again. */
const REMEMBERED_CHANGES = 50_000

/**
 * All listings in memory, since they are listed far more often than one of them changes. Only a changed one is read
 * again; its views are as old as that.
 */
export class ListingCache {
  private readonly byId = new Map<number, CachedListing>()
  private newestFirst: readonly CachedListing[] = []
  private stamp = 0
  private revision = 0
  /** Listings in the order in which they changed or ran out, the latest last; how many older changes are forgotten. */
  private changes: number[] = []
  private forgotten = 0
  /** From when until when no listing runs out. */
  private span = { start: Infinity, end: -Infinity }
  /** Until when those that ran out are among the changes. */
  private lookedAt = Infinity

  constructor(private readonly db: Db) {}

  /** Once the database has its tables. */
  open(): void {
    this.db.exec(MARKS)
    this.catchUp()
  }

  /** Newest publication first, as saved: a transaction, which may still fail, sees how things were before it. */
  listings(): readonly CachedListing[] {
    this.catchUp()
    return this.newestFirst
  }

  /** Another number whenever a list may be another: a listing has changed, or one has run out since. */
  stampAt(now: number): number {
    this.catchUp()
    if (now >= this.span.start && now < this.span.end) return this.stamp
    this.span = { start: -Infinity, end: Infinity }
    const ranOut: number[] = []
    for (const { id, expiresAt } of this.newestFirst) {
      const end = Number(expiresAt)
      // It has none, or a damaged one.
      if (!end) continue
      if (end <= now) this.span.start = Math.max(this.span.start, end)
      else this.span.end = Math.min(this.span.end, end)
      if (end <= now && end > this.lookedAt) ranOut.push(id)
    }
    this.lookedAt = now
    this.noteChanges(ranOut)
    return ++this.stamp
  }

  /** How many changes there have been so far. */
  changeCount(): number {
    this.catchUp()
    return this.forgotten + this.changes.length
  }

  /** The listings of the next changes after so many; null when those are forgotten. */
  changesAfter(count: number, most: number): number[] | null {
    const start = count - this.forgotten
    return start < 0 ? null : this.changes.slice(start, start + most)
  }

  /** None for one that has been deleted. */
  listing(id: number): CachedListing | undefined {
    return this.byId.get(id)
  }

  catchUp(): void {
    if (this.db.isInTransaction) return
    const changed = this.db.all<{ id: number }>('SELECT id FROM changedListings')
    if (changed.length === 0) return
    const ids = changed.map(({ id }) => id)
    // Another list: somebody may be in the middle of this one.
    const newestFirst = [...this.newestFirst]
    for (const id of ids) {
      const before = this.byId.get(id)
      if (before) newestFirst.splice(indexAfter(newestFirst, before) - 1, 1)
      this.byId.delete(id)
    }
    for (const found of findListings(this.db, 'listings.id IN (SELECT id FROM changedListings)')) {
      // A copy: the driver's own objects take several times longer to read.
      const listing = { ...found, revision: ++this.revision }
      this.byId.set(listing.id, listing)
      newestFirst.splice(indexAfter(newestFirst, listing), 0, listing)
    }
    this.db.run('DELETE FROM changedListings')
    this.newestFirst = newestFirst
    this.noteChanges(ids)
    this.span = { start: Infinity, end: -Infinity }
  }

  private noteChanges(ids: readonly number[]): void {
    const changes = [...this.changes, ...ids]
    this.changes = changes.slice(-REMEMBERED_CHANGES)
    this.forgotten += changes.length - this.changes.length
  }
}
