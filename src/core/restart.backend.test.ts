/*
 * Simulates closing and reopening the app, and checks what the values left on the device give the
 * next run. Each test fills the stores through one run, calls `restart` for a new set of
 * functions, and asserts through the set from the latest restart.
 */
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

const app = setUpApp();

/**
 * The imports are dynamic, because static ones would load the modules once, before any restart.
 */
async function restart() {
  await app.restart();
  return {
    ...(await import('./backend/authCheck')),
    ...(await import('./backend/client')),
    ...(await import('./cache/appDataCache')),
    ...(await import('./cache/eventsFeedCache')),
    ...(await import('./cache/invalidation')),
    ...(await import('./telemetry/captureError')),
    ...(await import('./usage/installation')),
  };
}

type Run = Awaited<ReturnType<typeof restart>>;

function readFlagsThroughCache(run: Run, key: string) {
  const fetchFlags = async () =>
    (await run.getSupabase().from('app_feature_flags').select('key').throwOnError()).data;
  return run.getOrFetch(key, fetchFlags, { persist: true });
}

const cachedKeys = () => [...device.storage.keys()].filter((key) => key.includes('cache'));

test('a session that is too long for one secure value survives a restart', async () => {
  const member = await app.signInNewMember({ userMetadata: { bio: 'é'.repeat(1500) } });
  // Chunks count from 0, so a key that ends in `__1` proves that the session was longer than 1800
  // characters and was split.
  expect([...device.secureStorage.keys()]).toContainEqual(expect.stringMatching(/auth-token__g\d+__1$/));

  const run = await restart();
  expect(await run.ensureBackendAuthSession()).toMatchObject({ ok: true, data: { userId: member.id } });
  expect([...device.storage.values()].join()).not.toContain('access_token');
});

test('a persisted cache entry is served offline after a restart, and sign-out also removes entries that were never loaded', async () => {
  await app.backend.sql(`insert into app_feature_flags (key, enabled) values ('realtime_comments', true)`);
  const member = await app.signInNewMember();
  let run = await restart();
  await readFlagsThroughCache(run, `inbox:v2:${member.id}`);
  await readFlagsThroughCache(run, `userBootstrap:${member.id}`);
  await run.writeEventsFeedCache('miami', [{ id: 'party' }]);
  await eventually(() => expect(cachedKeys()).toHaveLength(3));

  app.goOffline();
  run = await restart();
  // This run reads only the inbox entry. The other two stay on the device without being loaded, so
  // the sign-out below has to find them there.
  expect(await readFlagsThroughCache(run, `inbox:v2:${member.id}`)).toMatchObject({
    data: [{ key: 'realtime_comments' }],
    source: 'persist',
  });

  await run.invalidateOnLogout();
  expect(cachedKeys()).toEqual([]);
  // Another restart rules out an answer from memory, and the app is still offline, so the read can
  // only fail.
  run = await restart();
  await expect(readFlagsThroughCache(run, `userBootstrap:${member.id}`)).rejects.toBeDefined();
});

test('the app starts again even if every stored value is corrupt', async () => {
  const member = await app.signInNewMember();
  let run = await restart();
  await readFlagsThroughCache(run, 'mapSpots:miami');
  await run.writeEventsFeedCache('miami', [{ id: 'party' }]);
  await run.getInstallId();
  app.goOffline();
  run.captureMessage('queued_report');
  await eventually(() => expect([...device.storage.values()].join()).toContain('queued_report'));

  // Only `device.storage` is damaged. The session is in `device.secureStorage`, so the report
  // below is still expected under the member's id.
  for (const key of device.storage.keys()) device.storage.set(key, '{"broken');
  app.goOnline();
  run = await restart();

  expect(await readFlagsThroughCache(run, 'mapSpots:miami')).toMatchObject({ source: 'network' });
  expect(await run.readEventsFeedCache('miami')).toBeNull();
  expect(await run.getInstallId()).toHaveLength(36);
  await eventually(async () => {
    const reports = await app.backend.sql('select feature from client_error_logs where user_id = $1', [
      member.id,
    ]);
    expect(reports).toContainEqual({ feature: 'events_feed_cache' });
  });
});

// The first pattern matches a short value such as `__g1` or a first chunk such as `__g1__0`. The
// storage returns that text without an error, since the pointer and chunk count are intact. A
// damaged pointer isn't a positive integer, so there the storage itself treats the value as
// missing.
test.each([
  ['its value', /auth-token__g\d+(__0)?$/],
  ['its pointer', /auth-token__g$/],
])(
  'a stored sign-in with damage to %s is forgotten, and the member can sign in again',
  async (_part, damaged) => {
    const member = await app.signInNewMember();
    for (const key of device.secureStorage.keys()) {
      if (damaged.test(key)) device.secureStorage.set(key, '{"broken');
    }

    const run = await restart();
    expect(await run.ensureBackendAuthSession()).toMatchObject({ error: { code: 'AUTH_REQUIRED' } });
    await app.signIn(member);
    expect(await run.ensureBackendAuthSession()).toMatchObject({ ok: true });
  },
);
