import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { z } from 'zod';

const MIGRATIONS_DIR = 'supabase/migrations';
export const MIGRATION_RECORD_FILE = 'supabase/migrations.json';

const recordShape = z.record(z.string(), z.string());

function checksum(name: string): string | undefined {
  const file = path.join(MIGRATIONS_DIR, name);
  return existsSync(file) ? createHash('sha256').update(readFileSync(file)).digest('hex') : undefined;
}

/** The checksum of each migration from when it was added, in the order in which databases apply them. */
export const readMigrationRecord = () =>
  recordShape.parse(JSON.parse(readFileSync(MIGRATION_RECORD_FILE, 'utf8')));

export const findEditedMigrations = () =>
  Object.entries(readMigrationRecord())
    .filter(([name, recorded]) => checksum(name) !== recorded)
    .map(([name]) => name);

/** Adds the new migrations, and keeps the checksums of the others. */
export function renderMigrationRecord(): string {
  const record = readMigrationRecord();
  for (const name of readdirSync(MIGRATIONS_DIR).sort()) record[name] ??= checksum(name) ?? '';
  return `${JSON.stringify(record, null, 2)}\n`;
}
