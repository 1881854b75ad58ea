export const favoriteTables = `
  CREATE TABLE favorites (
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE,
    createdAt INTEGER NOT NULL,
    PRIMARY KEY (userId, listingId)
  );
  CREATE INDEX favoritesByListing ON favorites (listingId);
`
