export const listingTables = `
  CREATE TABLE listings (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
    state TEXT NOT NULL,         -- WAITING, ACTIVE, RESERVED, ARCHIVED, SOLD, CLOSED, REJECTED
    createdAt INTEGER NOT NULL,
    updatedAt INTEGER NOT NULL,
    reservedFor INTEGER,         -- buyer of a RESERVED listing; null if the owner's app named none
    publishedAt INTEGER,         -- latest publication; if null, only a moderator can publish it
    expiresAt INTEGER,
    isExpiryTold INTEGER NOT NULL DEFAULT 0,   -- whether notifyOfExpiry has handled its expiry
    isOpeningTold INTEGER NOT NULL DEFAULT 1,  -- 0 while a new listing waits for its photos and its announcement
    title TEXT NOT NULL,
    description TEXT NOT NULL,
    transactionType TEXT NOT NULL,
    propertyType TEXT NOT NULL,
    condition TEXT NOT NULL,
    heating TEXT,
    area REAL NOT NULL,
    plotArea REAL,
    rooms INTEGER,
    floor INTEGER,
    totalFloors INTEGER,
    yearBuilt INTEGER,
    hasBalcony INTEGER NOT NULL DEFAULT 0,
    hasParking INTEGER NOT NULL DEFAULT 0,
    hasElevator INTEGER NOT NULL DEFAULT 0,
    hasStorage INTEGER NOT NULL DEFAULT 0,
    hasGarden INTEGER NOT NULL DEFAULT 0,
    isTwoLevel INTEGER NOT NULL DEFAULT 0,
    isFurnished INTEGER NOT NULL DEFAULT 0,
    petsAllowed INTEGER NOT NULL DEFAULT 0,
    airConditioning INTEGER NOT NULL DEFAULT 0,
    price INTEGER NOT NULL,
    priceCurrency TEXT NOT NULL DEFAULT 'PLN',
    pricePln INTEGER NOT NULL,
    listPricePln INTEGER,        -- highest PLN price since the publication; null unless the price was reduced
    adminFee INTEGER,
    deposit INTEGER,
    agentCommissionPercent REAL,
    city TEXT NOT NULL,
    district TEXT NOT NULL,
    localityCountry TEXT NOT NULL DEFAULT 'Polska',
    localityCountryCode TEXT NOT NULL DEFAULT 'PL',
    street TEXT,
    buildingNumber TEXT,
    apartmentNumber TEXT,
    landRegistryNumber TEXT,
    lat REAL NOT NULL,
    lng REAL NOT NULL,
    isExactLocation INTEGER NOT NULL DEFAULT 1,
    images TEXT NOT NULL DEFAULT '[]',   -- JSON list of paths, cover photo first
    floorPlanUrl TEXT,
    videoUrl TEXT,
    views INTEGER NOT NULL DEFAULT 0
  );
  CREATE INDEX listingsByUser ON listings (userId);
  CREATE INDEX listingsByKind ON listings (city, propertyType, transactionType);
  CREATE INDEX listingsByState ON listings (state, publishedAt);
  CREATE INDEX listingsByExpiry ON listings (expiresAt) WHERE isExpiryTold = 0;
  CREATE INDEX listingsToTellOf ON listings (updatedAt) WHERE isOpeningTold = 0;
  CREATE TABLE legalChecks (
    listingId INTEGER PRIMARY KEY REFERENCES listings ON DELETE CASCADE,
    status TEXT NOT NULL,        -- PENDING, VERIFIED, REJECTED; without a row NONE
    ownerNote TEXT,
    submittedAt INTEGER NOT NULL,
    reviewedAt INTEGER,
    reviewedByName TEXT,
    reasonCode TEXT,
    reasonText TEXT,
    internalNote TEXT
  );
  CREATE TABLE privateNotes (
    listingId INTEGER PRIMARY KEY REFERENCES listings ON DELETE CASCADE,
    userNote TEXT,
    importSource TEXT,
    importExternalUrl TEXT,
    importExternalId TEXT,
    importSnapshotJson TEXT,
    sourceIsActive INTEGER,
    sourceLastCheckAt INTEGER
  );
`
