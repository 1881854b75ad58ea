export const seedTables = `
  CREATE TABLE samples (         -- one row in a database that began with sample data
    madeAt INTEGER NOT NULL
  );
`
