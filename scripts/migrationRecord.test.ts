import { findEditedMigrations, readMigrationRecord } from './migrationRecord';

// When either fails: put the migration back as it was, and write what is to change as a new one, numbered after all
// others. One that has never left your branch may still be edited: remove its line from the record first.

test('a migration that databases may have applied is not edited', () => {
  expect(findEditedMigrations()).toEqual([]);
});

test('a new migration comes after all others, since a deployment refuses any other', () => {
  const names = Object.keys(readMigrationRecord());
  expect(names).toEqual(names.toSorted());
});
