import { findEditedMigrations, MIGRATION_RECORD_FILE, readMigrationRecord } from './migrationRecord';

test('a migration that may already be applied to a database is never edited', () => {
  const edited = findEditedMigrations().join(', ');
  if (!edited) return;
  throw new Error(
    `${edited} was edited. Put it back, and write what is to change as a new migration, numbered after all others. ` +
      `If it has never left your branch, remove its line from ${MIGRATION_RECORD_FILE} and run "npm run generate".`,
  );
});

test('a new migration comes after all others, because a deployment refuses any other order', () => {
  const names = Object.keys(readMigrationRecord());
  expect(names).toEqual(names.toSorted());
});
