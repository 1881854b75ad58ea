export const importTables = `
  CREATE TABLE feedImports (     -- each listing of the feed comes in once
    keiId TEXT PRIMARY KEY,
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE
  );
  CREATE INDEX feedImportsByListing ON feedImports (listingId);
`
