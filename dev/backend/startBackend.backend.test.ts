import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { createBackendKit } from './testing/backendKit';
import { eventually } from './testing/eventually';
import { spawnBackend, type SpawnedBackend } from './testing/spawnBackend';

let root: string;
let migrationsDir: string;
let running: SpawnedBackend;
const backend = createBackendKit(() => running);

const writeMigration = (name: string, text: string) => fs.writeFileSync(path.join(migrationsDir, name), text);
const start = () => spawnBackend({ dataDir: path.join(root, 'data'), migrationsDir });
const readNotes = () => backend.sql('select * from notes');

async function restart(ending: 'stop' | 'crash' = 'stop') {
  await backend.close();
  await running[ending]();
  running = await start();
}

function listProcesses() {
  const lines = execFileSync('ps', ['-A', '-o', 'pid=,ppid=,stat='], { encoding: 'utf8' }).trim().split('\n');
  return lines
    .map((line) => line.trim().split(/\s+/))
    .filter(([, , state]) => !state?.startsWith('Z'))
    .map(([pid, parent]) => ({ pid: Number(pid), parent: Number(parent) }));
}

function descendantsOf(ancestor: number | undefined, processes = listProcesses()): number[] {
  return processes
    .filter(({ parent }) => parent === ancestor)
    .flatMap(({ pid }) => [pid, ...descendantsOf(pid, processes)]);
}

beforeEach(async () => {
  root = fs.mkdtempSync(path.join(os.tmpdir(), 'oravine-restart-'));
  fs.chmodSync(root, 0o755);
  migrationsDir = path.join(root, 'migrations');
  fs.mkdirSync(migrationsDir);
  writeMigration(
    '1_notes.sql',
    `create table notes (body text); insert into storage.buckets values ('files', 'files')`,
  );
  running = await start();
  await backend.sql(`insert into notes values ('kept')`);
});

afterEach(async () => {
  await backend.close();
  await running.stop();
  fs.rmSync(root, { recursive: true, force: true });
});

test('after kill -9 no server is left running, and the next start has the rows, files and sessions', async () => {
  const { id, session } = await backend.createMember();
  const files = backend.service().storage.from('files');
  await files.upload('a.txt', 'kept');
  await backend.sql('insert into notes values ($1)', [files.getPublicUrl('a.txt').data.publicUrl]);
  const servers = descendantsOf(running.pid);
  expect(servers.length).toBeGreaterThan(2);

  await restart('crash');

  await eventually(() => expect(listProcesses().filter(({ pid }) => servers.includes(pid))).toEqual([]));
  // The backend gets a new port at each start.
  const address = backend.service().storage.from('files').getPublicUrl('a.txt').data.publicUrl;
  expect(await readNotes()).toEqual([{ body: 'kept' }, { body: address }]);
  expect(await (await backend.service().storage.from('files').download('a.txt')).data?.text()).toBe('kept');
  expect((await backend.guest().auth.getUser(session.access_token)).data.user?.id).toBe(id);
});

test('new migrations are applied to existing data in any order, an edited comment changes nothing, and after another edit of an old migration, the data folder is renamed', async () => {
  const { session } = await backend.createMember();
  await backend.service().storage.from('files').upload('a.txt', 'kept');
  writeMigration('3_stars.sql', 'alter table notes add stars int default 1');
  await restart();
  writeMigration('2_moods.sql', `alter table notes add mood text default 'calm'`);
  writeMigration('3_stars.sql', '-- From guests.\nalter table notes\n  add stars int default 1');
  await restart();
  expect(await readNotes()).toEqual([{ body: 'kept', stars: 1, mood: 'calm' }]);
  expect((await backend.guest().auth.getUser(session.access_token)).error).toBeNull();
  expect((await backend.service().storage.from('files').download('a.txt')).error).toBeNull();

  writeMigration('3_stars.sql', 'alter table notes add stars int default 2');
  await restart();
  expect(await readNotes()).toEqual([]);
  expect(fs.readdirSync(root)).toContainEqual(expect.stringMatching(/^data-until-/));
});

test('a failing migration, such as one that needs a superuser, reports its line and loses no data', async () => {
  writeMigration('2_bad.sql', `delete from notes; -- all; of them\nselect ';';\n\ncreate extension dblink;`);
  await expect(restart()).rejects.toThrow('2_bad.sql:4: permission denied to create extension');

  fs.rmSync(path.join(migrationsDir, '2_bad.sql'));
  await restart();
  expect(await readNotes()).toEqual([{ body: 'kept' }]);
});

test("a second backend doesn't touch a folder that is in use", async () => {
  writeMigration('1_notes.sql', 'select 1');
  await expect(start()).rejects.toThrow('Another backend is using');
  expect(await readNotes()).toEqual([{ body: 'kept' }]);
});
