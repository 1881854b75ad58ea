export const administrationTables = `
  CREATE TABLE switches (        -- what administrators turned off or on; absent: on
    name TEXT PRIMARY KEY,       -- sms, core
    isOn INTEGER NOT NULL,
    turnedAt INTEGER NOT NULL
  );
`
