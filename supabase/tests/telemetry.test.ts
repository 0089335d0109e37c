import { randomUUID } from 'node:crypto';

import { setUpTestBackend } from '@dev/backend/testing/testBackend';

const backend = setUpTestBackend();
const DENIED = { code: '42501' };
const report = { session_id: 'unknown', code: 'NETWORK_ERROR', message: 'lost', severity: 'warning' };

test("members can't write rows with another member's id, or read them", async () => {
  const [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  const writesAsAna = (client: typeof ana.client) => [
    client.from('client_error_logs').insert({ ...report, user_id: ana.id }),
    client
      .from('user_interactions')
      .insert({ user_id: ana.id, interaction_type: 'open', entity_type: 'event' }),
    client
      .from('user_activity_log')
      .insert({ user_id: ana.id, activity_type: 'follow', entity_type: 'user' }),
  ];

  for (const write of writesAsAna(ana.client)) expect((await write).error).toBeNull();
  for (const write of [ben.client, backend.guest()].flatMap(writesAsAna)) {
    expect((await write).error).toMatchObject(DENIED);
  }
  expect((await ben.client.from('user_interactions').select()).data).toEqual([]);
  expect((await ben.client.from('user_activity_log').select()).data).toEqual([]);
  expect((await ana.client.from('client_error_logs').select()).error).toMatchObject(DENIED);
});

test('guests may report errors of a limited size, and no member may change a feature flag', async () => {
  const guest = backend.guest();
  const { client } = await backend.createMember();

  expect((await guest.from('client_error_logs').insert(report)).error).toBeNull();
  const oversized = await guest.from('client_error_logs').insert({ ...report, message: 'x'.repeat(3000) });
  expect(oversized.error).toMatchObject({ code: '23514' });
  expect((await client.from('app_feature_flags').insert({ key: 'k', enabled: true })).error).toMatchObject(
    DENIED,
  );
});

test("members can't extend or end another member's app session", async () => {
  const [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  const install = { p_install_id: randomUUID(), p_platform: 'android' };
  const { data: sessionId } = await ana.client.rpc('touch_app_session', install);
  const readSession = () => backend.sql('select * from app_sessions where id = $1', [sessionId]);
  const before = await readSession();

  const stolen = { ...install, p_session_id: sessionId };
  expect((await ben.client.rpc('touch_app_session', stolen)).data).not.toBe(sessionId);
  await ben.client.rpc('touch_app_session', { ...stolen, p_ended: true });
  expect((await backend.guest().rpc('touch_app_session', stolen)).error).toMatchObject(DENIED);

  expect(await readSession()).toEqual(before);
  expect((await ana.client.rpc('touch_app_session', stolen)).data).toBe(sessionId);
});

test('feedback is limited, and no member can read it', async () => {
  const ana = await backend.createMember();
  const submit = () => ana.client.rpc('submit_user_feedback', { p_feedback: ' Nice ' });
  for (let times = 0; times < 5; times += 1) expect((await submit()).error).toBeNull();
  expect((await submit()).error?.message).toBe('feedback_rate_limited');
  expect((await ana.client.from('user_feedback').select()).error?.code).toBe('42501');
});
