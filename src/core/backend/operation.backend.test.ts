import { backendSettings } from '@config/backend';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { setSignedInUser } from '@dev/testing/session';

import { createSupabaseAuthStorage, resolveSupabaseAuthStorageKeyCandidates } from '../storage/authStorage';
import { parseJson, readRecord } from '../values/read';
import { anyColumnContains } from './filters';
import { beginMemberRead, beginWrite } from './operation';
import { createBackendSuccess } from './result';

const app = setUpApp();
const label = { feature: 'test', action: 'note' };

afterEach(() => jest.restoreAllMocks());

async function writeNote(text: string, { as }: { as?: string } = {}) {
  const write = await beginWrite(label);
  if (!write.ok) return write;
  const { client, userId, fail } = write.data;
  const { error } = await client
    .from('user_activity_log')
    .insert({ user_id: as ?? userId, activity_type: 'note', entity_type: 'test', entity_id: text });
  return error ? fail.fromDatabase(error) : createBackendSuccess(undefined);
}

const notesOf = (userId: string) =>
  app.backend.sql('select 1 from user_activity_log where user_id = $1', [userId]);

async function letTokenRunOut(): Promise<void> {
  const [key = ''] = resolveSupabaseAuthStorageKeyCandidates();
  const storage = createSupabaseAuthStorage();
  const session = readRecord(parseJson(await storage.getItem(key)));
  await storage.setItem(key, JSON.stringify({ ...session, expires_at: Math.floor(Date.now() / 1000) + 20 }));
}

test('ten simultaneous writes refresh an expiring token once, and all succeed', async () => {
  const member = await app.signInNewMember();
  await letTokenRunOut();

  const results = await Promise.all(Array.from({ length: 10 }, (_, index) => writeNote(`note ${index}`)));

  expect(results.filter((result) => !result.ok)).toEqual([]);
  expect(device.countRequests('grant_type=refresh_token')).toBe(1);
  expect(await notesOf(member.id)).toHaveLength(10);
});

test('signing out while the token is being renewed prevents the write', async () => {
  const member = await app.signInNewMember();
  await letTokenRunOut();
  device.interceptNextRequest('grant_type=refresh_token', (send) => {
    setSignedInUser(null);
    return send();
  });

  expect(await writeNote('late')).toMatchObject({ ok: false, error: { message: 'auth_account_changed' } });
  expect(await notesOf(member.id)).toEqual([]);
});

test('each cause of a failed write has its own error code', async () => {
  const other = await app.backend.createMember();
  await app.signOut();
  expect(await writeNote('guest')).toMatchObject({ error: { code: 'AUTH_REQUIRED' } });

  await app.signInNewMember();
  expect(await writeNote('forged', { as: other.id })).toMatchObject({
    error: { code: 'RLS_DENIED', recoverable: false },
  });
  expect(await beginWrite({ ...label, expectedUserId: other.id })).toMatchObject({
    error: { code: 'AUTH_SESSION_MISSING' },
  });
  expect(await writeNote('x'.repeat(300))).toMatchObject({ error: { code: 'SUPABASE_ERROR' } });

  app.goOffline();
  expect(await writeNote('offline')).toMatchObject({ error: { code: 'NETWORK_ERROR', recoverable: true } });

  jest.replaceProperty(backendSettings, 'writesSwitch', 'yes');
  expect(await writeNote('off')).toMatchObject({ error: { code: 'WRITES_DISABLED' } });
  expect(await beginMemberRead(label)).toMatchObject({ ok: true });
});

test('an error without a message, which a proxy may send, is handled like any other failure', async () => {
  await app.signInNewMember();
  for (const [status, answer, code] of [
    [500, '{}', 'SUPABASE_ERROR'],
    [500, 'null', 'SUPABASE_ERROR'],
    [502, '{"error":"Bad Gateway"}', 'NETWORK_ERROR'],
  ] as const) {
    device.interceptNextRequest('user_activity_log', async () => new Response(answer, { status }));
    expect(await writeNote('lost')).toMatchObject({ ok: false, error: { code, message: answer } });
  }
});

test('searched text matches literally except for the kind of its quotes, and never acts as a wildcard or a filter', async () => {
  const { client } = await app.signInNewMember();
  const texts = ['100%', 'a_b', 'axb', 'back\\slash', 'x"),entity_type.eq.test,(y', "Joe's"];
  await Promise.all(texts.map((text) => writeNote(text)));

  // Phones type curved quotes.
  for (const [typed, text] of [...texts.map((each) => [each, each] as const), ['Joe’s', "Joe's"] as const]) {
    const { data } = await client
      .from('user_activity_log')
      .select('entity_id')
      .or(anyColumnContains(['entity_id', 'activity_type'], typed));
    expect(data).toEqual([{ entity_id: text }]);
  }
});
