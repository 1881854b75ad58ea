import { createHash } from 'node:crypto'

import { accountTables } from './accounts/tables'
import { administrationTables } from './administration/tables'
import { auctionTables } from './auctions/tables'
import { blockTables } from './blocks/tables'
import { contactTables } from './contact/tables'
import { dealTables } from './deals/tables'
import { deviceTables } from './devices/tables'
import { discoveryTables } from './discovery/tables'
import { favouriteTables } from './favourites/tables'
import { type Db } from './frame/database'
import { outboxTables } from './frame/outbox'
import { importTables } from './imports/tables'
import { listingTables } from './listings/tables'
import { openHouseTables } from './openHouses/tables'
import { pageTables } from './pages/tables'
import { passkeyTables } from './passkeys/tables'
import { radarTables } from './radar/tables'
import { reportTables } from './reports/tables'
import { reviewTables } from './reviews/tables'
import { seedTables } from './seed/tables'

/** Columns have the names of the answers' fields; times are milliseconds, booleans 0 and 1. */
const tables = [
  accountTables,
  passkeyTables,
  deviceTables,
  blockTables,
  reportTables,
  reviewTables,
  listingTables,
  favouriteTables,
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
  seedTables,
].join('')

/** A change of the tables starts a new file; the old one stays as it is. */
export const databaseFileName = `marketplace-${createHash('sha256').update(tables).digest('hex').slice(0, 8)}.db`

/** Gives whether the database is a new one. */
export function prepareTables(db: Db): boolean {
  const isNew = !db.one("SELECT 1 FROM sqlite_master WHERE name = 'users'")
  if (isNew) db.exec(tables)
  return isNew
}
