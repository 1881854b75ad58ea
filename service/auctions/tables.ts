export const auctionTables = `
  CREATE TABLE auctions (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE,
    hostId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    title TEXT,
    description TEXT,
    currency TEXT NOT NULL,
    startPrice INTEGER NOT NULL,
    reservePrice INTEGER NOT NULL DEFAULT 0,
    minIncrement INTEGER,
    startsAt INTEGER NOT NULL,
    endsAt INTEGER NOT NULL,     -- late bids extend it
    isCancelled INTEGER NOT NULL DEFAULT 0,
    isEndTold INTEGER NOT NULL DEFAULT 0,   -- host and highest bidder were notified of the end
    isWinOver INTEGER NOT NULL DEFAULT 0,   -- the winning bid no longer binds
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX auctionsByListing ON auctions (listingId);
  CREATE INDEX auctionsByHost ON auctions (hostId);
  CREATE INDEX auctionsByEnd ON auctions (isCancelled, endsAt);
  CREATE INDEX auctionsToTell ON auctions (endsAt) WHERE isEndTold = 0 AND isCancelled = 0;
  CREATE TABLE auctionBids (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    auctionId INTEGER NOT NULL REFERENCES auctions ON DELETE CASCADE,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    amount INTEGER NOT NULL,
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX auctionBidsByAuction ON auctionBids (auctionId);
  CREATE INDEX auctionBidsByUser ON auctionBids (userId, auctionId);
`
