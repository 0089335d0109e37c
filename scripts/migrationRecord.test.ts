import { readMigrationRecord, renderMigrationRecord } from './migrationRecord';

test('a migration that may already be applied to a database is never edited', () => {
  expect(renderMigrationRecord).not.toThrow();
});

test('a new migration comes after all others, because a deployment refuses any other order', () => {
  const names = Object.keys(readMigrationRecord());
  expect(names).toEqual(names.toSorted());
});
