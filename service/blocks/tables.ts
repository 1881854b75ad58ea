export const blockTables = `
  CREATE TABLE blocks (
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    blockedUserId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    createdAt INTEGER NOT NULL,
    PRIMARY KEY (userId, blockedUserId)
  );
  CREATE INDEX blocksByBlocked ON blocks (blockedUserId, userId);
`
