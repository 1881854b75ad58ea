/**
 * Holds one row per user and listing; the index serves lookups by listing, since the primary key
 * begins with `userId`.
 */
export const favouriteTables = `
  CREATE TABLE favourites (
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE,
    createdAt INTEGER NOT NULL,
    PRIMARY KEY (userId, listingId)
  );
  CREATE INDEX favouritesByListing ON favourites (listingId);
`
