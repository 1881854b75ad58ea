/**
 * Defines the stored passkeys and the ceremonies in progress: an account may hold several
 * passkeys, a credential id exists once, and both kinds of row go with their user.
 */
export const passkeyTables = `
  CREATE TABLE passkeys (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    credentialId TEXT NOT NULL UNIQUE,
    publicKey BLOB NOT NULL,
    counter INTEGER NOT NULL,
    transports TEXT NOT NULL,    -- JSON list
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX passkeysByUser ON passkeys (userId);
  CREATE TABLE passkeyCeremonies (
    sessionId TEXT PRIMARY KEY,
    userId INTEGER REFERENCES users ON DELETE CASCADE,   -- null at a sign-in
    challenge TEXT NOT NULL,
    startedAt INTEGER NOT NULL
  );
`
