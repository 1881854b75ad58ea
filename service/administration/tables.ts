export const administrationTables = `
  CREATE TABLE switches (        -- what administrators turn on and off; absent: as at the first start
    name TEXT PRIMARY KEY,       -- sms, core
    value TEXT NOT NULL
  );
`
