export const accountTables = `
  CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    email TEXT NOT NULL UNIQUE,
    emailVerifiedAt INTEGER,
    pendingEmail TEXT,
    phone TEXT,                  -- anybody may type one; it belongs to whoever has verified it
    phoneVerifiedAt INTEGER,
    name TEXT NOT NULL,
    nameLocked INTEGER NOT NULL DEFAULT 0,
    image TEXT,
    role TEXT NOT NULL,          -- ADMIN, AGENT, PRIVATE
    companyName TEXT,
    isPartner INTEGER NOT NULL DEFAULT 0,
    isSuspended INTEGER NOT NULL DEFAULT 0,
    passwordHash TEXT,
    createdAt INTEGER NOT NULL,
    lastLoginAt INTEGER,
    lastSeenAt INTEGER
  );
  CREATE UNIQUE INDEX usersByPhone ON users (phone) WHERE phoneVerifiedAt IS NOT NULL;
  CREATE TABLE tokens (
    hash TEXT PRIMARY KEY,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    network TEXT,                -- where the user signed in
    usedAt INTEGER NOT NULL
  );
  CREATE INDEX tokensByUser ON tokens (userId);
  CREATE TABLE codes (
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    purpose TEXT NOT NULL,       -- as in codes.ts
    target TEXT NOT NULL,        -- the number or address it went to
    code TEXT NOT NULL,
    wrongTries INTEGER NOT NULL DEFAULT 0,
    expiresAt INTEGER NOT NULL,
    PRIMARY KEY (userId, purpose)
  );
  CREATE TABLE attempts (
    kind TEXT NOT NULL,          -- as in attempts.ts
    subject TEXT NOT NULL,
    at INTEGER NOT NULL
  );
  CREATE INDEX attemptsBySubject ON attempts (kind, subject, at);
`
