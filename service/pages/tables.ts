export const pageTables = `
  CREATE TABLE pageVisits (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    createdAt INTEGER NOT NULL,
    ip TEXT NOT NULL,
    path TEXT NOT NULL,
    country TEXT NOT NULL
  );
  CREATE INDEX pageVisitsByTime ON pageVisits (createdAt);
  CREATE INDEX pageVisitsByIp ON pageVisits (ip);
`
