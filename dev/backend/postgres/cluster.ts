import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';

import { startServerProcess } from '../serverProcess';
import { withConnection } from './connections';
import { cacheDirectory, giveToServer, postgresProgram, serverAccount } from './installation';
import { type OnWarning, readWarnings } from './warnings';

export type LoginRole = 'supabase_admin' | 'supabase_auth_admin' | 'postgres' | 'authenticator';

export type Cluster = {
  /** A private folder for sockets. Postgres opens no port, so this is the only way to connect. */
  socketDir: string;
  url: (role: LoginRole) => string;
  stop: () => Promise<void>;
};

const SERVER_OPTIONS = { ...serverAccount, cwd: '/', env: { ...process.env, LC_ALL: 'C' } };

const SETTINGS = [
  'listen_addresses=',
  'shared_buffers=64MB',
  'dynamic_shared_memory_type=mmap',
  'timezone=UTC',
  'jit=off',
  'log_line_prefix=',
  'min_wal_size=2MB',
];
// Keep synchronous commits, which cost nothing without fsync. After an asynchronous commit, an immediate vacuum would
// ignore the new rows.
const THROWAWAY_SETTINGS = ['fsync=off', 'full_page_writes=off'];

export function initializeCluster(directory: string): void {
  giveToServer(directory);
  const flags = [
    `--pgdata=${directory}`,
    '--username=supabase_admin',
    '--auth=trust',
    '--encoding=UTF8',
    '--locale=C',
    '--locale-provider=icu',
    '--icu-locale=en-US',
    // Trigram indexes use this setting to recognise letters. With plain "C", they would recognise only ASCII letters.
    `--lc-ctype=${process.platform === 'darwin' ? 'en_US.UTF-8' : 'C.UTF-8'}`,
    '--wal-segsize=1',
    '--no-sync',
  ];
  execFileSync(postgresProgram('initdb'), flags, { ...SERVER_OPTIONS, stdio: 'pipe' });
}

export function copyCluster(source: string, directory: string): void {
  fs.mkdirSync(directory, { recursive: true });
  execFileSync('cp', ['-R', `${source}/.`, directory]);
  giveToServer(directory);
}

export async function startCluster(
  directory: string,
  { durable, onWarning }: { durable: boolean; onWarning?: OnWarning },
): Promise<Cluster> {
  const socketDir = fs.mkdtempSync(path.join(cacheDirectory('run'), path.sep));
  giveToServer(socketDir);
  const removeSockets = () => fs.rmSync(socketDir, { recursive: true, force: true });
  const url = (role: LoginRole) => `postgresql://${role}@localhost:5432/postgres?host=${socketDir}`;
  const settings = durable ? SETTINGS : [...SETTINGS, ...THROWAWAY_SETTINGS];

  const server = await startServerProcess(
    postgresProgram('postgres'),
    ['-D', directory, '-k', socketDir, '-p', '5432', ...settings.map((setting) => `--${setting}`)],
    {
      ...SERVER_OPTIONS,
      isReady: () => withConnection(url('supabase_admin'), async () => true),
      isVital: true,
      onOutput: onWarning && readWarnings(onWarning),
    },
  ).catch((error: unknown) => {
    removeSockets();
    throw error;
  });

  return { socketDir, url, stop: () => server.stop().finally(removeSockets) };
}
