import { once } from 'node:events';
import fs from 'node:fs';
import net from 'node:net';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

import { parseJson, readStringList } from '@/core/values/read';

import { copyCluster, startCluster, type Cluster } from './cluster';
import { lastingDirectory, serverCanEnter } from './installation';
import { fingerprintScript } from './sqlScripts';
import { applyMigrations, migratedTemplate, readSchema } from './template';
import type { OnWarning } from './warnings';

const SHUTDOWN_WAIT_MS = 5000;
const APPLIED_FILE = 'applied.json';

async function isServing(clusterDir: string): Promise<boolean> {
  try {
    const [, , , port, socketDir] = fs
      .readFileSync(path.join(clusterDir, 'postmaster.pid'), 'utf8')
      .split('\n');
    const socket = net.connect(`${socketDir}/.s.PGSQL.${port}`);
    await once(socket, 'connect');
    socket.destroy();
    return true;
  } catch {
    return false;
  }
}

/** After a backend was killed, its database server needs a moment to stop. */
async function waitUntilFree(dataDir: string): Promise<void> {
  const deadline = Date.now() + SHUTDOWN_WAIT_MS;
  while (await isServing(path.join(dataDir, 'postgres'))) {
    if (Date.now() > deadline) throw new Error(`Another backend is using ${dataDir}. Stop it first.`);
    await sleep(50);
  }
}

function requireWritable(dataDir: string): void {
  try {
    fs.mkdirSync(dataDir, { recursive: true });
    fs.accessSync(dataDir, fs.constants.W_OK);
  } catch (cause) {
    throw new Error(`The backend keeps its data in ${dataDir}, and cannot write there.`, { cause });
  }
}

function createDataFolder(dataDir: string, templateDir: string): void {
  fs.mkdirSync(dataDir, { recursive: true });
  const inside = path.join(dataDir, 'postgres');
  fs.rmSync(inside, { recursive: true, force: true });
  if (serverCanEnter(dataDir)) return copyCluster(templateDir, inside);

  const outside = fs.mkdtempSync(path.join(lastingDirectory(), path.sep));
  console.warn(`Postgres cannot run as root, nor enter ${dataDir}. Its files are kept in ${outside}.`);
  copyCluster(templateDir, outside);
  fs.symlinkSync(outside, inside);
}

/**
 * Starts a database that survives restarts. New migrations are applied to it, even if they come before existing ones.
 * If the old database no longer fits, for example because an applied migration was edited, the whole folder is renamed
 * and a new database is created.
 */
export async function startDurableCluster(
  dataDir: string,
  migrationsDir?: string,
  onWarning?: OnWarning,
): Promise<Cluster> {
  const { platformVersion, migrations } = readSchema(migrationsDir);
  const wanted = [platformVersion, ...migrations.map(fingerprintScript)];
  const appliedFile = path.join(dataDir, APPLIED_FILE);
  const clusterDir = path.join(dataDir, 'postgres');
  const recordApplied = (versions: string[]) => fs.writeFileSync(appliedFile, JSON.stringify(versions));

  requireWritable(dataDir);
  await waitUntilFree(dataDir);
  const isMade = fs.existsSync(appliedFile) && fs.existsSync(clusterDir);
  if (!isMade && fs.existsSync(appliedFile))
    console.warn(`The database of ${dataDir} is gone, so it starts afresh.`);
  const applied = isMade ? readStringList(parseJson(fs.readFileSync(appliedFile, 'utf8'))) : [];
  if (applied.length === 0 || applied.some((version) => !wanted.includes(version))) {
    // Build the new database first, so that a broken migration doesn't affect the old data.
    const templateDir = await migratedTemplate(migrationsDir);
    if (fs.existsSync(clusterDir)) {
      const aside = `${dataDir}-until-${new Date().toISOString().replace(/[:.]/g, '-')}`;
      fs.renameSync(dataDir, aside);
      console.warn(
        `The database has migrations that this code doesn't have, so it starts afresh. The old data is kept in ${aside}. To open it again, give the folder its old name, and start the code that made it.`,
      );
    }
    createDataFolder(dataDir, templateDir);
    recordApplied(wanted);
    return startCluster(fs.realpathSync(clusterDir), { durable: true, onWarning });
  }

  const cluster = await startCluster(fs.realpathSync(clusterDir), { durable: true, onWarning });
  try {
    for (const migration of migrations) {
      const version = fingerprintScript(migration);
      if (applied.includes(version)) continue;
      await applyMigrations(cluster, [migration]);
      applied.push(version);
      recordApplied(applied);
    }
    return cluster;
  } catch (error) {
    await cluster.stop();
    throw error;
  }
}
