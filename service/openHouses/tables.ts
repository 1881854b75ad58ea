export const openHouseTables = `
  CREATE TABLE openHouses (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    listingId INTEGER NOT NULL REFERENCES listings ON DELETE CASCADE,
    hostId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    title TEXT,
    description TEXT,
    visitMode TEXT NOT NULL,     -- FLEX, SLOT_30, SLOT_60
    status TEXT NOT NULL DEFAULT 'PUBLISHED',   -- or CANCELLED
    createdAt INTEGER NOT NULL
  );
  CREATE INDEX openHousesByListing ON openHouses (listingId);
  CREATE INDEX openHousesByHost ON openHouses (hostId);
  CREATE TABLE openHouseSlots (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    eventId INTEGER NOT NULL REFERENCES openHouses ON DELETE CASCADE,
    startsAt INTEGER NOT NULL,
    endsAt INTEGER NOT NULL,
    capacity INTEGER NOT NULL
  );
  CREATE INDEX openHouseSlotsByEvent ON openHouseSlots (eventId);
  CREATE INDEX openHouseSlotsByEnd ON openHouseSlots (endsAt, eventId);
  CREATE TABLE openHouseReservations (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    slotId INTEGER NOT NULL REFERENCES openHouseSlots ON DELETE CASCADE,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    guestCount INTEGER NOT NULL,
    note TEXT,
    createdAt INTEGER NOT NULL,
    UNIQUE (slotId, userId)
  );
  CREATE INDEX openHouseReservationsByUser ON openHouseReservations (userId);
`
