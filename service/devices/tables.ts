export const deviceTables = `
  CREATE TABLE devices (
    pushToken TEXT PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    platform TEXT,
    deviceModel TEXT,
    appVersion TEXT,
    enabled INTEGER NOT NULL,    -- whether pushes about favorites are on; the next columns choose which
    notifyPriceChange INTEGER NOT NULL,
    notifyDealProposals INTEGER NOT NULL,
    notifyNegotiation INTEGER NOT NULL,
    notifyIncludeAmounts INTEGER NOT NULL,
    notifyStatusChange INTEGER NOT NULL,
    notifyNewSimilar INTEGER NOT NULL,
    registeredAt INTEGER NOT NULL
  );
  CREATE INDEX devicesByUser ON devices (userId);
`
