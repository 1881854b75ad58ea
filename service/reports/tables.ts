/**
 * Stores reports and how they were handled. `targetId` has no foreign key, as `targetType` decides
 * which table it refers to. The index serves the hourly count of a reporter's reports.
 */
export const reportTables = `
  CREATE TABLE reports (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    reporterId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    category TEXT NOT NULL,
    targetType TEXT NOT NULL,    -- OFFER, USER
    targetId INTEGER NOT NULL,   -- may have been deleted
    reason TEXT,
    status TEXT NOT NULL DEFAULT 'PENDING',   -- IN_REVIEW, ACTIONED, DISMISSED
    adminNote TEXT,
    reviewerId INTEGER REFERENCES users ON DELETE SET NULL,   -- administrator who changed it last
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX reportsByReporter ON reports (reporterId, createdAt);
`
