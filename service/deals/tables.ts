export const dealTables = `
  CREATE TABLE deals (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    listingId INTEGER REFERENCES listings ON DELETE SET NULL,
    listingTitle TEXT NOT NULL DEFAULT '',     -- set when the listing is deleted
    buyerId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    sellerId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    status TEXT NOT NULL DEFAULT 'INITIATED',  -- AGREED (only in sample data), FINALIZED, SOLD_TO_ANOTHER
    acceptedBidId INTEGER,
    hasFallenThrough INTEGER NOT NULL DEFAULT 0,   -- owner or moderator confirmed that the sale fell through
    createdAt INTEGER NOT NULL,
    updatedAt INTEGER NOT NULL
  );
  CREATE INDEX dealsByListing ON deals (listingId);
  CREATE INDEX dealsByBuyer ON deals (buyerId);
  CREATE INDEX dealsBySeller ON deals (sellerId);
  CREATE TABLE dealReaders (                   -- one row for each side
    dealId INTEGER NOT NULL REFERENCES deals ON DELETE CASCADE,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    readUpTo INTEGER NOT NULL DEFAULT 0,       -- id of the last message that this side has read
    typingUntil INTEGER NOT NULL DEFAULT 0,
    hasLeft INTEGER NOT NULL DEFAULT 0,        -- this side deleted the deal, the other one keeps it
    PRIMARY KEY (dealId, userId)
  );
  CREATE TABLE dealBids (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    dealId INTEGER NOT NULL REFERENCES deals ON DELETE CASCADE,
    senderId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    amount INTEGER NOT NULL,
    state TEXT NOT NULL DEFAULT 'OPEN',        -- SPENT (replaced by a newer one), REJECTED, ACCEPTED
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX dealBidsByDeal ON dealBids (dealId);
  CREATE TABLE dealAppointments (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    dealId INTEGER NOT NULL REFERENCES deals ON DELETE CASCADE,
    senderId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    proposedDate INTEGER NOT NULL,
    state TEXT NOT NULL DEFAULT 'OPEN',        -- as in dealBids
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX dealAppointmentsByDeal ON dealAppointments (dealId);
  CREATE TABLE dealFiles (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    dealId INTEGER NOT NULL REFERENCES deals ON DELETE CASCADE,
    url TEXT NOT NULL,
    name TEXT NOT NULL,
    mimeType TEXT NOT NULL,
    size INTEGER NOT NULL
  );
  CREATE INDEX dealFilesByDeal ON dealFiles (dealId);
  CREATE TABLE dealMessages (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    dealId INTEGER NOT NULL REFERENCES deals ON DELETE CASCADE,
    senderId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    content TEXT NOT NULL,
    fileId INTEGER REFERENCES dealFiles,
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX dealMessagesByDeal ON dealMessages (dealId);
  CREATE INDEX dealMessagesByFile ON dealMessages (fileId);
`
