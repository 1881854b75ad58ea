export const importTables = `
  CREATE TABLE feedImports (     -- each listing of the feed comes in once
    portalUrl TEXT PRIMARY KEY,
    listingId INTEGER REFERENCES listings ON DELETE CASCADE,   -- null while it is being imported
    createdAt INTEGER NOT NULL
  );
`
