export const discoveryTables = `
  CREATE TABLE discoveryEvents (
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE,
    eventType TEXT NOT NULL,
    reasonCode TEXT,
    details TEXT NOT NULL,       -- JSON of the other fields
    createdAt INTEGER NOT NULL,
    PRIMARY KEY (userId, listingId, eventType)
  );
  CREATE INDEX discoveryEventsByListing ON discoveryEvents (listingId);
`
