import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { z } from 'zod';

import { fingerprintScript } from '@dev/backend/postgres/sqlScripts';

const MIGRATIONS_DIR = 'supabase/migrations';
export const MIGRATION_RECORD_FILE = 'supabase/migrations.json';

const recordShape = z.record(z.string(), z.string());

function checksum(name: string): string | undefined {
  const file = path.join(MIGRATIONS_DIR, name);
  return existsSync(file) ? fingerprintScript({ file: name, text: readFileSync(file, 'utf8') }) : undefined;
}

/**
 * The checksum of each migration from when it was added, in the order in which databases apply them. It doesn't depend
 * on the comments.
 */
export const readMigrationRecord = () =>
  recordShape.parse(JSON.parse(readFileSync(MIGRATION_RECORD_FILE, 'utf8')));

/** Throws if a recorded migration was edited, because a database that has applied it wouldn't get the edit. */
export function renderMigrationRecord(): string {
  const record = readMigrationRecord();
  const edited = Object.keys(record).filter((name) => checksum(name) !== record[name]);
  if (edited.length > 0)
    throw new Error(
      `${edited.join(', ')} was edited. If it has never left your branch, remove its line and all later ones ` +
        `from ${MIGRATION_RECORD_FILE}, and run "npm run generate" again. ` +
        'Otherwise, undo the edit, and write the change as a new migration.',
    );

  for (const name of readdirSync(MIGRATIONS_DIR).sort()) record[name] ??= checksum(name) ?? '';
  return `${JSON.stringify(record, null, 2)}\n`;
}
