export const accountTables = `
  CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    email TEXT NOT NULL UNIQUE,
    emailVerifiedAt INTEGER,
    pendingEmail TEXT,
    phone TEXT,                  -- several users may have entered it, but only one can verify it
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
    network TEXT,                -- of the sign-in, see networkOf
    usedAt INTEGER NOT NULL
  );
  CREATE INDEX tokensByUser ON tokens (userId);
  CREATE TABLE codes (
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    purpose TEXT NOT NULL,       -- key of KINDS in codes.ts
    target TEXT NOT NULL,        -- phone number or email address that the code was sent to
    code TEXT NOT NULL,
    wrongTries INTEGER NOT NULL DEFAULT 0,
    expiresAt INTEGER NOT NULL,
    PRIMARY KEY (userId, purpose)
  );
  CREATE TABLE attempts (
    kind TEXT NOT NULL,          -- key of LIMITS in rateLimits.ts
    subject TEXT NOT NULL,
    at INTEGER NOT NULL
  );
  CREATE INDEX attemptsBySubject ON attempts (kind, subject, at);
`
