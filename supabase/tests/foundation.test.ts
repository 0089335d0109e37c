import { setUpTestBackend } from '@dev/backend/testing/testBackend';

const backend = setUpTestBackend();

test('a rate limit counts each member separately, works for simultaneous requests, and ends with its time window', async () => {
  const [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  const post = (member: { id: string }) =>
    backend
      .sqlAs(member)(`select private.enforce_rate_limit('post', 3, '1 hour')`)
      .then(
        () => 'ok',
        (error: Error) => error.message,
      );

  const burst = await Promise.all(Array.from({ length: 5 }, () => post(ana)));

  expect(burst.sort()).toEqual(['ok', 'ok', 'ok', 'rate_limited', 'rate_limited']);
  expect(await post(ben)).toBe('ok');
  await backend.sql('update private.rate_limits set resets_at = now()');
  expect(await post(ana)).toBe('ok');
});

test('old rows of growing tables are deleted, unless they prevent a second notification about the same thing', async () => {
  const { id } = await backend.createMember();
  await backend.sql('insert into profiles (id) values ($1)', [id]);
  await backend.sql(
    `insert into user_interactions (user_id, interaction_type, entity_type, entity_id, created_at)
     select $1, 'open', 'event', age, now() - age::interval from unnest(array['80 days', '100 days']) as age`,
    [id],
  );
  await backend.sql(
    `select private.notify_member($1, key, 'system', 'Hello', null) from unnest(array['badge_earned:1', 'live:1', 'live:2']) key`,
    [id],
  );
  await backend.sql(
    `select private.withdraw_notifications(array_agg(id)) from user_notifications where metadata ->> 'notification_key' ~ 'live'`,
  );
  await backend.sql(
    `update user_notifications set status = 'dismissed', created_at = now() - interval '1 year'
     where metadata ->> 'notification_key' <> 'live:2'`,
  );

  await backend.runJob('forget-old-rows');

  expect(await backend.sql('select entity_id from user_interactions')).toEqual([{ entity_id: '80 days' }]);
  expect(
    await backend.sql(`select metadata ->> 'notification_key' as key from user_notifications order by key`),
  ).toEqual([{ key: 'badge_earned:1' }, { key: 'live:2' }]);
});

test("members can't run the database function that calls server functions with the service key", async () => {
  const member = await backend.createMember();
  await expect(backend.sqlAs(member)(`select private.invoke_function('any')`)).rejects.toThrow(
    'permission denied',
  );
});

test.each(['rpc', '%72pc'])(
  "a member can't hold the locks of a procedure at /%s for long by searching its answer with an endless expression",
  async (path) => {
    const { session } = await backend.createMember();
    const { url, publishableKey } = backend.address;
    const endless = encodeURIComponent(`^(.+)${'(.*)'.repeat(20)}\\1\\1$`);
    const start = performance.now();
    const answer = await fetch(`${url}/rest/v1/${path}/create_crew?pgrst_scalar->>0=match.${endless}`, {
      method: 'POST',
      headers: {
        apikey: publishableKey,
        Authorization: `Bearer ${session.access_token}`,
        'Content-Type': 'application/json',
      },
      body: '{"p_name": "Salsa"}',
    });
    expect(await answer.json()).toMatchObject({ code: '57014' });
    expect(performance.now() - start).toBeLessThan(6000);
  },
);
