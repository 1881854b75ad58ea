export const reviewTables = `
  CREATE TABLE reviews (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    dealId INTEGER REFERENCES deals ON DELETE SET NULL,
    reviewerId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    targetId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    rating INTEGER NOT NULL,
    comment TEXT,
    createdAt INTEGER NOT NULL,
    UNIQUE (dealId, reviewerId)
  );
  CREATE INDEX reviewsByTarget ON reviews (targetId);
`
