export const seedTables = `
  CREATE TABLE samples (         -- one row if the database was created with sample data
    madeAt INTEGER NOT NULL
  );
`
