export const contactTables = `
  CREATE TABLE contactThreads (  -- one row for each side of a conversation
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    peerUserId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    startsAfter INTEGER NOT NULL DEFAULT 0,    -- id of the last message that is hidden from this side
    readUpTo INTEGER NOT NULL DEFAULT 0,       -- id of the last message that this side has read
    typingUntil INTEGER NOT NULL DEFAULT 0,
    createdAt INTEGER NOT NULL,
    UNIQUE (userId, peerUserId)
  );
  CREATE TABLE contactMessages (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    senderId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    recipientId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    content TEXT NOT NULL,
    isHeld INTEGER NOT NULL DEFAULT 0,         -- sent while the recipient blocked the sender; never delivered
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX contactMessagesByPair ON contactMessages (senderId, recipientId);
  CREATE TABLE contactReactions (
    messageId INTEGER NOT NULL REFERENCES contactMessages ON DELETE CASCADE,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    emoji TEXT NOT NULL,
    PRIMARY KEY (messageId, userId)
  );
`
