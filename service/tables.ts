import { accountTables } from './accounts/tables'
import { administrationTables } from './administration/tables'
import { auctionTables } from './auctions/tables'
import { blockTables } from './blocks/tables'
import { contactTables } from './contact/tables'
import { dealTables } from './deals/tables'
import { deviceTables } from './devices/tables'
import { discoveryTables } from './discovery/tables'
import { favoriteTables } from './favorites/tables'
import { importTables } from './imports/tables'
import { type Db } from './lib/database'
import { idempotencyTables } from './lib/idempotency'
import { type Migration, migrate, setSchemaVersion } from './lib/migrate'
import { outboxTables } from './lib/outbox'
import { listingTables } from './listings/tables'
import { openHouseTables } from './openHouses/tables'
import { pageTables } from './pages/tables'
import { passkeyTables } from './passkeys/tables'
import { radarTables } from './radar/tables'
import { reportTables } from './reports/tables'
import { reviewTables } from './reviews/tables'
import { seedTables } from './seed/tables'

/** Columns are named after the JSON fields of responses. Times are in ms, booleans 0 and 1. */
const tables = [
  accountTables,
  passkeyTables,
  deviceTables,
  blockTables,
  reportTables,
  reviewTables,
  listingTables,
  favoriteTables,
  radarTables,
  discoveryTables,
  contactTables,
  dealTables,
  openHouseTables,
  auctionTables,
  pageTables,
  administrationTables,
  importTables,
  outboxTables,
  idempotencyTables,
  seedTables,
].join('')

/** Migrations from older database files to the tables above. New ones go to the end; released ones never change. */
const steps: Migration[] = [
  // Finished deals outlive their listing, only moderators publish rejected listings, and listings don't expire before
  // their auctions end.
  `
    ALTER TABLE deals ADD COLUMN listingTitle TEXT NOT NULL DEFAULT '';
    UPDATE deals SET listingTitle = title FROM listings WHERE listings.id = listingId;
    UPDATE deals SET status = 'FINALIZED', listingTitle = 'Nieruchomość'
      WHERE status = 'CANCELLED' AND closedAt IS NOT NULL
        AND id IN (SELECT dealId FROM dealBids WHERE state = 'ACCEPTED');
    DELETE FROM dealMessages WHERE dealId IN (SELECT id FROM deals WHERE status = 'CANCELLED');
    DELETE FROM dealFiles WHERE dealId IN (SELECT id FROM deals WHERE status = 'CANCELLED');
    DELETE FROM dealAppointments WHERE dealId IN (SELECT id FROM deals WHERE status = 'CANCELLED');
    DELETE FROM dealBids WHERE dealId IN (SELECT id FROM deals WHERE status = 'CANCELLED');
    DELETE FROM dealReaders WHERE dealId IN (SELECT id FROM deals WHERE status = 'CANCELLED');
    UPDATE reviews SET dealId = NULL WHERE dealId IN (SELECT id FROM deals WHERE status = 'CANCELLED');
    DELETE FROM deals WHERE status = 'CANCELLED';
    UPDATE listings SET publishedAt = NULL WHERE state = 'REJECTED';
    UPDATE listings SET expiresAt = ends.latest
      FROM (SELECT listingId, max(endsAt) AS latest FROM auctions WHERE isCancelled = 0 GROUP BY listingId) AS ends
      WHERE listings.id = ends.listingId AND expiresAt < ends.latest;
  `,
  // New listings are announced once their photos are uploaded.
  `
    ALTER TABLE listings ADD COLUMN isOpeningTold INTEGER NOT NULL DEFAULT 1;
    CREATE INDEX listingsToTellOf ON listings (updatedAt) WHERE isOpeningTold = 0;
  `,
  // Responses to changes, for retries with the same idempotency key.
  `
    CREATE TABLE replies (
      userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
      call TEXT NOT NULL,
      answer TEXT NOT NULL,
      savedAt INTEGER NOT NULL,
      PRIMARY KEY (userId, call)
    );
  `,
  // Whether a sale has fallen through is stored, because the listing's dates may change later.
  `
    ALTER TABLE deals ADD COLUMN hasFallenThrough INTEGER NOT NULL DEFAULT 0;
    UPDATE deals SET hasFallenThrough = 1
      FROM listings WHERE listings.id = listingId AND status = 'FINALIZED' AND closedAt <= publishedAt;
    ALTER TABLE deals DROP COLUMN closedAt;
  `,
  // Auction winners are released when the home is sold to another buyer or auctioned again.
  `
    ALTER TABLE auctions ADD COLUMN isWinOver INTEGER NOT NULL DEFAULT 0;
    UPDATE auctions SET isWinOver = 1 WHERE
      EXISTS (SELECT 1 FROM auctions AS later WHERE later.listingId = auctions.listingId AND later.id > auctions.id)
      OR EXISTS (SELECT 1 FROM listings WHERE id = listingId AND state = 'SOLD')
      OR EXISTS (SELECT 1 FROM deals
        WHERE deals.listingId = auctions.listingId AND status = 'FINALIZED' AND NOT hasFallenThrough);
    UPDATE auctions SET isWinOver = 0 FROM deals
      WHERE deals.listingId = auctions.listingId AND status = 'FINALIZED' AND NOT hasFallenThrough
        AND buyerId = (SELECT userId FROM auctionBids WHERE auctionId = auctions.id ORDER BY id DESC LIMIT 1);
  `,
  // Users are notified only once that a home is similar to a favorite.
  'ALTER TABLE radarNotices ADD COLUMN isSimilar INTEGER NOT NULL DEFAULT 0',
  // Two steps that changed owners' texts, which nothing does any more. Empty, because database files count them.
  '',
  '',
  // A home is reserved for one buyer, a listing with a sale is sold rather than withdrawn, and it stays on the market for
  // a week after its auction.
  `
    ALTER TABLE listings ADD COLUMN reservedFor INTEGER;
    UPDATE listings SET state = 'SOLD' WHERE state = 'ARCHIVED'
      AND id IN (SELECT listingId FROM deals WHERE status = 'FINALIZED' AND NOT hasFallenThrough);
    UPDATE listings SET expiresAt = expiresAt + 604800000
      WHERE id IN (SELECT listingId FROM auctions WHERE isEndTold = 0 AND isCancelled = 0);
  `,
  // One spelling, as in the routes.
  `
    ALTER TABLE favourites RENAME TO favorites;
    DROP INDEX favouritesByListing;
    CREATE INDEX favoritesByListing ON favorites (listingId);
  `,
]

/** Must never change, because the service would start with an empty database. */
export const databaseFileName = 'marketplace-9e7ce737.db'

export const hasTables = (db: Db) => Boolean(db.one("SELECT 1 FROM sqlite_master WHERE name = 'users'"))

export function createTables(db: Db): void {
  db.exec(tables)
  setSchemaVersion(db, steps.length)
}

export const migrateTables = (db: Db) => migrate(db, steps)
