import fs from 'node:fs';
import path from 'node:path';

import { MIGRATIONS_DIR, PLATFORM_DIR } from '../projectPaths';
import { copyCluster, initializeCluster, startCluster, type Cluster } from './cluster';
import { withConnection } from './connections';
import { cacheDirectory, postgresRelease, publishDirectory } from './installation';
import { fingerprint, fingerprintScript, readSqlScripts, runSqlScripts, type SqlScript } from './sqlScripts';
import type { OnWarning } from './warnings';

const UNUSED_TEMPLATE_LIFETIME_MS = 2 * 60 * 60 * 1000;

type Recipe = {
  create: (draft: string) => void;
  prepare: (cluster: Cluster) => Promise<void>;
};

function removeUnusedTemplates(root: string): void {
  for (const name of fs.readdirSync(root)) {
    const entry = path.join(root, name);
    const usedAt = fs.statSync(entry, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    if (Date.now() - usedAt > UNUSED_TEMPLATE_LIFETIME_MS) {
      fs.rmSync(entry, { recursive: true, force: true });
    }
  }
}

/**
 * Builds the cluster in a temporary folder and then renames the folder, so that several processes can do this at the
 * same time.
 */
async function cachedCluster(key: string, { create, prepare }: Recipe): Promise<string> {
  const root = cacheDirectory('templates');
  const directory = path.join(root, key);
  if (fs.existsSync(directory)) {
    fs.utimesSync(directory, new Date(), new Date());
    return directory;
  }

  const draft = fs.mkdtempSync(path.join(root, 'draft-'));
  try {
    create(draft);
    const cluster = await startCluster(draft, { durable: false });
    await prepare(cluster).finally(cluster.stop);
    publishDirectory(draft, directory);
  } finally {
    fs.rmSync(draft, { recursive: true, force: true });
  }
  removeUnusedTemplates(root);
  return directory;
}

async function dropStockTemplates(cluster: Cluster): Promise<void> {
  await withConnection(cluster.url('supabase_admin'), async (client) => {
    for (const name of ['template0', 'template1']) {
      await client.query(`alter database ${name} is_template false`);
      await client.query(`drop database ${name}`);
    }
  });
}

export function readSchema(migrationsDir = MIGRATIONS_DIR) {
  const platform = readSqlScripts(PLATFORM_DIR);
  // All releases of a major version use the same file format.
  const [majorVersion] = postgresRelease().split('.');
  const platformVersion = fingerprint([majorVersion, platform.map(fingerprintScript)]);
  return { platform, platformVersion, migrations: readSqlScripts(migrationsDir) };
}

export async function applyMigrations(cluster: Cluster, migrations: SqlScript[]): Promise<void> {
  await runSqlScripts(cluster.url('postgres'), migrations);
  await withConnection(cluster.url('supabase_admin'), (client) =>
    client.query('call realtime.watch_published_tables()'),
  );
}

/** The folder of a stopped cluster with all migrations applied. Copying this folder creates a new database. */
export async function migratedTemplate(migrationsDir?: string): Promise<string> {
  const { platform, platformVersion, migrations } = readSchema(migrationsDir);
  const empty = await cachedCluster(platformVersion, {
    create: initializeCluster,
    async prepare(cluster) {
      await runSqlScripts(cluster.url('supabase_admin'), platform);
      // Drop the databases that every new cluster contains, because they would take up two thirds of every copy.
      await dropStockTemplates(cluster);
    },
  });
  return cachedCluster(fingerprint([platformVersion, migrations]), {
    create: (draft) => copyCluster(empty, draft),
    prepare: (cluster) => applyMigrations(cluster, migrations),
  });
}

export async function startThrowawayCluster(migrationsDir?: string, onWarning?: OnWarning): Promise<Cluster> {
  const template = await migratedTemplate(migrationsDir);
  const directory = fs.mkdtempSync(path.join(cacheDirectory('throwaway'), path.sep));
  const remove = () => fs.rmSync(directory, { recursive: true, force: true });
  copyCluster(template, directory);
  const cluster = await startCluster(directory, { durable: false, onWarning });
  return { ...cluster, stop: () => cluster.stop().finally(remove) };
}
