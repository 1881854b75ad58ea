export const importTables = `
  CREATE TABLE feedImports (     -- imported listings, so that none is imported twice
    keiId TEXT PRIMARY KEY,      -- id in the feed
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE
  );
  CREATE INDEX feedImportsByListing ON feedImports (listingId);
`
