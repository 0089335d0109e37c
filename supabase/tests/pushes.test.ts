import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import { handler } from '../functions/send-pushes/handler';
import { createInboxes } from './inboxes';

const backend = setUpTestBackend();
const { join } = createInboxes(backend);

/** Adds a member with these devices. */
async function joinOn(...tokens: string[]): Promise<Member> {
  const member = await join('Ana');
  for (const token of tokens) {
    const device = { p_expo_push_token: token, p_platform: 'ios' };
    await member.client.rpc('upsert_notification_device', device).throwOnError();
  }
  return member;
}

/** Runs the function in this process, and returns what it logs. */
async function sendPushes() {
  const { url, secretKey } = backend.address;
  const log = jest.spyOn(console, 'error').mockImplementation();
  const request = new Request(url, { headers: { apikey: secretKey } });
  const response = await handler(request, {
    SUPABASE_URL: url,
    SUPABASE_SERVICE_ROLE_KEY: secretKey,
    PUSH_SERVICE_URL: `${url}/push-service`,
  });
  const logged = log.mock.calls.map((values) => values.map((value) => JSON.stringify(value)).join(' '));
  log.mockRestore();
  return { answer: await response.json(), logged };
}

test("pushes are sent once, to the device’s latest member, in the member's language and according to their settings", async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  const token = 'ExponentPushToken[phone]';
  const register = (member: Member, expoToken = token) =>
    member.client
      .rpc('upsert_notification_device', { p_expo_push_token: expoToken, p_platform: 'ios' })
      .throwOnError();
  const pushed = async () => {
    await backend.runJob('send-pushes');
    return (await backend.inbox(token)).map(({ subject }) => subject);
  };
  const notify = (key: string) =>
    backend.sql(
      `select private.notify_member($1, $2, 'system', 'Hello', null, null, null, private.told('message', 'messages_enabled', '{"actor": "Ben"}'))`,
      [ana.id, key],
    );

  await register(ben);
  await register(ana);
  await register(ana, 'ExponentPushToken[DeviceNotRegistered]');
  // A token of another app would make the push service refuse all pushes in the same request.
  await register(ana, 'ExponentPushToken[foreign]');
  await backend.sql("update profiles set preferred_language = 'es' where id = $1", [ana.id]);
  await notify('dm_message:1');
  expect(await pushed()).toEqual(['Ben te envió un mensaje']);
  expect(await pushed()).toHaveLength(1);
  const devices = await ana.client
    .from('notification_devices')
    .select('expo_push_token, is_active')
    .order('is_active')
    .order('expo_push_token');
  expect(devices.data).toEqual([
    { expo_push_token: 'ExponentPushToken[DeviceNotRegistered]', is_active: false },
    { expo_push_token: 'ExponentPushToken[foreign]', is_active: true },
    { expo_push_token: token, is_active: true },
  ]);
  await backend.sql(`delete from notification_devices where expo_push_token ~ 'foreign'`);

  const setMessages = (messages_enabled: boolean) =>
    ana.client
      .from('user_notification_preferences')
      .upsert({ user_id: ana.id, messages_enabled })
      .throwOnError();
  await setMessages(false);
  await notify('dm_message:1');
  expect(await pushed()).toHaveLength(1);
  await setMessages(true);
  await notify('dm_message:1');
  expect(await pushed()).toHaveLength(2);

  // The device's token and the id of its member are enough to stop its pushes. No session is needed, because the phone
  // may have been offline at sign-out. Members can't turn the pushes on again by changing the device's row.
  const retire = (member: Member) =>
    backend
      .guest()
      .rpc('retire_notification_device', { p_expo_push_token: token, p_user_id: member.id })
      .throwOnError();
  await retire(ben);
  await notify('dm_message:1');
  expect(await pushed()).toHaveLength(3);
  await retire(ana);
  await notify('dm_message:1');
  expect(await pushed()).toHaveLength(3);
  const switchOn = await ana.client
    .from('notification_devices')
    .update({ is_active: true })
    .eq('user_id', ana.id);
  expect(switchOn.error?.code).toBe('42501');
});

test("a push names a badge in the member's language", async () => {
  const ana = await join('Ana');
  const token = 'ExponentPushToken[badge]';
  await ana.client
    .rpc('upsert_notification_device', { p_expo_push_token: token, p_platform: 'ios' })
    .throwOnError();
  await backend.sql("update profiles set preferred_language = 'es' where id = $1", [ana.id]);
  await backend.sql(
    `insert into user_badge_awards (user_id, badge_id, progress_snapshot) values ($1, 'pulse-getting-started', 1)`,
    [ana.id],
  );
  await backend.runJob('send-pushes');
  expect(await backend.inbox(token)).toMatchObject([{ code: 'Ganaste “Primeros pasos”.' }]);
});

test('a push about a new follower opens their profile', async () => {
  const [ana, ben] = await Promise.all([joinOn('followed'), join('Ben')]);
  await ben.client
    .from('user_follows')
    .insert({ user_id: ben.id, subject_type: 'user', subject_key: ana.id })
    .throwOnError();
  await backend.runJob('send-pushes');
  expect(await backend.inbox('followed')).toMatchObject([{ link: `oravine://profile/${ben.id}` }]);
});

test("a member with a thousand phones doesn't delay the pushes of others", async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  await backend.sql(
    `insert into notification_devices (user_id, expo_push_token, platform, updated_at)
     select $1::uuid, 'ExponentPushToken[' || n || ']', 'ios', now() - n * interval '1 hour' from generate_series(1, 1000) n
     union all select $2::uuid, 'ExponentPushToken[ben]', 'ios', now()`,
    [ana.id, ben.id],
  );
  await backend.sql('update private.pushes set due_at = null');
  await backend.sql(
    `select private.notify_member(id, 'probe', 'system', 'Hello', null) from unnest($1::uuid[]) id`,
    [[ana.id, ben.id]],
  );

  const { data } = await backend.service().rpc('claim_pushes').throwOnError();
  expect(data.map(({ token }) => token).sort()).toEqual(
    [1, 2, 3, 4, 5, 'ben'].map((name) => `ExponentPushToken[${name}]`),
  );
});

test.each([
  ['a message', 'dm_message:1', null, 72],
  ['a match', 'team_match_soon:1', 5, 5],
  ['a broadcast', 'go_live_started:1', null, 1],
])(
  'a push about %s wakes a phone, and is still useful when a phone that was off gets it',
  async (token, key, startsIn, hours) => {
    const ana = await joinOn(token);
    const startsAt = startsIn && new Date(Date.now() + startsIn * 3_600_000);
    await backend.sql("select private.notify_member($1, $2, 'system', 'Hello', null, p_metadata => $3)", [
      ana.id,
      key,
      { event_starts_at: startsAt },
    ]);
    await backend.runJob('send-pushes');
    const [push] = await backend.inbox(token);
    expect(push?.priority).toBe('high');
    expect((push?.ttl ?? 0) / 3600).toBeCloseTo(hours, 1);
  },
);

test('errors of the push service are logged, and a receipt can tell that a device is gone', async () => {
  const ana = await joinOn('later DeviceNotRegistered', 'later InvalidCredentials', 'MessageTooBig');
  await backend.sql("select private.notify_member($1, 'dm_message:1', 'system', 'Hello', null)", [ana.id]);
  expect((await sendPushes()).logged).toEqual([expect.stringContaining('MessageTooBig')]);

  await backend.sql("update private.push_tickets set created_at = now() - interval '1 hour'");
  expect((await sendPushes()).logged).toEqual([expect.stringContaining('InvalidCredentials')]);
  const { data: active } = await ana.client.from('notification_devices').select().is('is_active', true);
  expect(active).toHaveLength(2);
});

test('if the push service doesn’t answer, pushes are sent later, but not after hours', async () => {
  const ana = await joinOn('silent');
  await backend.sql(
    "select private.notify_member($1, 'dm_message:' || n, 'system', 'Hello', null) from generate_series(1, 101) n",
    [ana.id],
  );
  const limit = AbortSignal.timeout(500);
  const limits = jest.spyOn(AbortSignal, 'timeout').mockReturnValue(limit);
  expect((await sendPushes()).answer).toEqual({ sent: 0, postponed: 101 });
  // The second request would only delay the calls of other functions.
  expect(limits).toHaveBeenCalledTimes(1);
  limits.mockRestore();

  await backend.sql("update user_notifications set created_at = now() - interval '4 hours'");
  await backend.sql('update private.pushes set due_at = now() where due_at is not null');
  expect((await sendPushes()).answer).toEqual({ sent: 0, postponed: 0 });
});

test('while the push service is slow, other server functions don’t have to wait until all pushes are sent', async () => {
  const ana = await joinOn('slow');
  await backend.sql(
    "select private.notify_member($1, 'dm_message:' || n, 'system', 'Hello', null) from generate_series(1, 201) n",
    [ana.id],
  );
  const { fetch } = globalThis;
  const { now } = Date;
  let waited = 0;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + waited);
  const requests = jest.spyOn(globalThis, 'fetch').mockImplementation((address, options) => {
    if (address === `${backend.address.url}/push-service/send`) waited += 6000;
    return fetch(address, options);
  });
  expect((await sendPushes()).answer).toEqual({ sent: 200, postponed: 0 });
  expect((await sendPushes()).answer).toEqual({ sent: 1, postponed: 0 });
  clock.mockRestore();
  requests.mockRestore();
});
