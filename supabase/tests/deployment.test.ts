import { execFile } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';

import { PROJECT_ROOT } from '@dev/backend/projectPaths';
import { reloadSchema } from '@dev/backend/testing/scratchSchema';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

/** Not one of the project's packages, because it has 66 MB and only this test needs it. */
const CLI = 'supabase@3.5.0';
const FETCH_TIMEOUT_MS = 180_000;

const migrationsDir = fs.mkdtempSync(path.join(os.tmpdir(), 'oravine-no-migrations-'));
const backend = setUpTestBackend({ migrationsDir });

afterAll(() => fs.rmSync(migrationsDir, { recursive: true }));

async function pushMigrations(): Promise<void> {
  const { url, secretKey, databaseUrl } = backend.address;
  const args = ['--yes', CLI, 'db', 'push', '--yes', '--agent=no', `--remote=${databaseUrl}`];
  const env = {
    ...process.env,
    SUPABASE_TELEMETRY_DISABLED: '1',
    PROJECT_URL: url,
    PROJECT_SECRET_KEY: secretKey,
  };
  await promisify(execFile)('npx', args, { cwd: PROJECT_ROOT, env }).catch((error: Error) => {
    const isFetched = !error.message.includes('npm error');
    throw new Error(
      isFetched ? error.message : `npm could not fetch ${CLI}, which this test needs. ${error.message}`,
    );
  });
}

test(
  'the CLI applies every migration to a new project, which then works for members, guests and server functions',
  async () => {
    // Jobs need these secrets to call server functions. The CLI must create them from `config.toml`.
    await backend.sql('delete from vault.secrets');
    await pushMigrations();
    await reloadSchema(backend);

    const [host, friend] = await Promise.all([backend.createMember(), backend.createMember()]);
    await host.client.from('profiles').insert({ id: host.id, display_name: 'Hana' }).throwOnError();
    const phone = { p_expo_push_token: 'ExponentPushToken[phone]', p_platform: 'ios' };
    await host.client.rpc('upsert_notification_device', phone).throwOnError();
    const eventId = await insertEvent(backend, { created_by: host.id });
    const answer = { event_id: eventId, user_id: friend.id, status: 'going' };
    await friend.client.from('event_rsvps').insert(answer).throwOnError();

    await backend.runJob('send-pushes');
    const pushes = (await backend.inbox(phone.p_expo_push_token)).map(({ subject }) => subject);
    expect(pushes).toContain('Someone joined the guest list of Rooftop Salsa');

    const guest = backend.guest();
    const event = await guest.from('watch_events').select('title').eq('id', eventId).single();
    expect(event.data).toEqual({ title: 'Rooftop Salsa' });
    const access = await guest.rpc('can_access_event', { p_event_id: eventId });
    expect(access.data).toBe(true);
  },
  FETCH_TIMEOUT_MS,
);
