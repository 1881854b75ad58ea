export const discoveryTables = `
  CREATE TABLE discoveryEvents (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER REFERENCES users ON DELETE CASCADE,
    listingId INTEGER NOT NULL,  -- may be gone
    eventType TEXT NOT NULL,
    reasonCode TEXT,
    details TEXT NOT NULL,       -- JSON of the other fields
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX discoveryEventsByUser ON discoveryEvents (userId, listingId);
`
