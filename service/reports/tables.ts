export const reportTables = `
  CREATE TABLE reports (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    reporterId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    category TEXT NOT NULL,
    targetType TEXT NOT NULL,    -- OFFER, USER
    targetId INTEGER NOT NULL,   -- may be gone
    reason TEXT,
    status TEXT NOT NULL DEFAULT 'PENDING',
    adminNote TEXT,
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX reportsByReporter ON reports (reporterId, createdAt);
`
