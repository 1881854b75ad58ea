/**
 * Defines the storage of radars, searches and notices. The primary keys carry the rules: one radar
 * per user, which `INSERT OR REPLACE` relies on, and one notice per user and listing, whether from
 * the radar or a favorite. A second insert for the same pair fails, so users already told must be
 * filtered out first.
 */
export const radarTables = `
  CREATE TABLE radarPreferences (
    userId INTEGER PRIMARY KEY REFERENCES users ON DELETE CASCADE,
    preference TEXT NOT NULL,    -- JSON, as in responses
    updatedAt INTEGER NOT NULL
  );
  CREATE TABLE searchHistory (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    source TEXT NOT NULL,        -- radar_calibration, advanced_search
    filters TEXT NOT NULL,       -- JSON, as received
    savedAt INTEGER NOT NULL     -- time of the search by the device's clock
  );
  CREATE INDEX searchHistoryByUser ON searchHistory (userId, savedAt);
  CREATE TABLE radarNotices (    -- sent pushes, at most one for each user and listing
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE,
    sentAt INTEGER NOT NULL,
    isSimilar INTEGER NOT NULL DEFAULT 0,   -- found as similar to a favorite, not by the radar
    PRIMARY KEY (userId, listingId)
  );
  CREATE INDEX radarNoticesByListing ON radarNotices (listingId, userId);
`
