export const administrationTables = `
  CREATE TABLE switches (        -- feature switches; without a row they are on
    name TEXT PRIMARY KEY,       -- sms, core
    isOn INTEGER NOT NULL,
    turnedAt INTEGER NOT NULL
  );
`
