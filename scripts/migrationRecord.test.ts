import { findEditedMigrations, MIGRATION_RECORD_FILE, readMigrationRecord } from './migrationRecord';

test('a migration that databases may have applied is not edited', () => {
  const edited = findEditedMigrations().join(', ');
  if (!edited) return;
  throw new Error(
    `${edited} was edited. Put it back, and write what is to change as a new migration, numbered after all others. ` +
      `If it has never left your branch, remove its line from ${MIGRATION_RECORD_FILE} and run "npm run generate".`,
  );
});

test('a new migration comes after all others, since a deployment refuses any other', () => {
  const names = Object.keys(readMigrationRecord());
  expect(names).toEqual(names.toSorted());
});
