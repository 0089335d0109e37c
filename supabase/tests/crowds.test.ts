import { randomUUID } from 'node:crypto';

import { withConnection } from '@dev/backend/postgres/connections';
import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

/** More members than a single request can handle. */
const CROWD_SIZE = 250;

const backend = setUpTestBackend();
let host: Member;
let eventId: string;

const finishWork = () => backend.runJob('continue-work');

const countRows = async (from: string, values: unknown[] = [eventId]) =>
  (await backend.sql<{ count: number }>(`select count(*)::integer from ${from}`, values))[0]?.count;

beforeAll(async () => {
  host = await backend.createMember();
  eventId = await insertEvent(backend, { created_by: host.id, listed_capacity: 1 });
  await backend.sql(
    `with crowd as (
       insert into auth.users (id, email)
       select gen_random_uuid(), n || '@crowd.test' from generate_series(1, ${CROWD_SIZE}) as n returning id
     ), followers as (
       insert into user_follows (user_id, subject_type, subject_key) select id, 'user', $1 from crowd
     )
     insert into profiles (id) select id from crowd union all select $1::uuid`,
    [host.id],
  );
});

test('members of a long waitlist get places when there is room, before any new guest', async () => {
  await backend.sql(
    `insert into event_rsvps (event_id, user_id, status) select $1, id, 'waitlist' from profiles where id <> $2`,
    [eventId, host.id],
  );
  const going = () => countRows(`event_rsvps where event_id = $1 and status = 'going'`);
  expect(await going()).toBe(1);

  await host.client
    .from('watch_events')
    .update({ listed_capacity: CROWD_SIZE + 1 })
    .eq('id', eventId)
    .throwOnError();
  const newcomer = await backend.createMember();
  const joining = newcomer.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: newcomer.id, status: 'going' });
  expect((await joining).error?.message).toBe('event_full');

  await finishWork();
  expect(await going()).toBe(CROWD_SIZE);
});

test('simultaneous likes are all counted in the end', async () => {
  const fans = await backend.sql<{ id: string }>('select id from profiles where id <> $1 limit 30', [
    host.id,
  ]);
  await Promise.all(
    fans.map(({ id }) =>
      backend.sql(`insert into content_likes (user_id, content_type, content_id) values ($1, 'event', $2)`, [
        id,
        eventId,
      ]),
    ),
  );
  await finishWork();
  expect(
    await backend.sql(
      `select metadata #> '{i18n_params,count}' as count from user_notifications where metadata ->> 'notification_key' = $1`,
      [`content_likes:${eventId}`],
    ),
  ).toEqual([{ count: fans.length }]);
});

test("a locked event row doesn't block the guests, and a guest's locked notification row doesn't block the host", async () => {
  const guest = await backend.createMember();
  const event_id = await insertEvent(backend, { created_by: host.id });
  await guest.client
    .from('event_rsvps')
    .insert({ event_id, user_id: guest.id, status: 'going' })
    .throwOnError();
  const whileLocked = (row: string, work: () => PromiseLike<unknown>) =>
    withConnection(backend.address.databaseUrl, async (db) => {
      await db.query(`begin; select from ${row} for no key update`);
      await work();
      await db.query('commit');
    });

  await whileLocked(`watch_events where id = '${event_id}'`, async () => {
    const content = { user_id: guest.id, content_type: 'event', content_id: event_id };
    await guest.client.from('event_saves').insert({ event_id, user_id: guest.id }).throwOnError();
    await guest.client.from('content_likes').insert(content).throwOnError();
    await guest.client
      .from('content_comments')
      .insert({ ...content, body: 'See you' })
      .throwOnError();
    // The locked event row must not delay the job's other work either.
    await finishWork();
  });
  await guest.client.from('content_likes').delete().eq('content_id', event_id).throwOnError();
  await whileLocked(`user_notifications where entity_id = '${event_id}'`, () =>
    host.client
      .from('watch_events')
      .update({ starts_at: hoursFromNow(30) })
      .eq('id', event_id)
      .throwOnError(),
  );

  await eventually(async () => {
    await finishWork();
    expect(
      await backend.sql(
        'select save_count, like_count, comment_count, commenter_count from watch_events where id = $1',
        [event_id],
      ),
    ).toEqual([{ save_count: 1, like_count: 0, comment_count: 1, commenter_count: 1 }]);
  });
  expect(await countRows(`private.event_news where event_id = $1 and kind = 'time'`, [event_id])).toBe(1);

  // The event's guests, saves and comments are deleted with it, so they aren't counted any more.
  await backend.sql('delete from watch_events where id = $1', [event_id]);
  const isCounting = `task in ('add_late_counts', 'recount_commenters')`;
  expect(await countRows(`private.queued_work where subject_id = $1 and ${isCounting}`, [event_id])).toBe(0);
});

test("a slow request that follows an organizer doesn't keep others from following it", async () => {
  const [slow, fan] = await Promise.all([backend.createMember(), backend.createMember()]);
  const [organizer] = await backend.sql<{ id: string }>(
    `insert into public_entities (entity_type, name) values ('organizer', 'Night Owls') returning id`,
  );

  await withConnection(backend.address.databaseUrl, async (db) => {
    await db.query('begin');
    await db.query('insert into entity_follows (follower_user_id, public_entity_id) values ($1, $2)', [
      slow.id,
      organizer?.id,
    ]);
    await fan.client
      .from('entity_follows')
      .insert({ follower_user_id: fan.id, public_entity_id: organizer?.id ?? '' })
      .throwOnError();
    await db.query('commit');
  });

  await finishWork();
  expect(
    await backend.sql('select follower_count from public_entities where id = $1', [organizer?.id]),
  ).toEqual([{ follower_count: 2 }]);
});

test("an organization keeps a new follower who isn't counted yet if its maker sends the form again", async () => {
  const fan = await backend.createMember();
  const id = randomUUID();
  const send = (p_name: string) =>
    host.client
      .rpc('create_my_curator_organization', {
        p_name,
        p_city_name: 'Austin',
        p_categories: ['music'],
        p_entity_id: id,
      })
      .throwOnError();
  await send('Night Gides');
  await withConnection(backend.address.databaseUrl, async (db) => {
    await db.query('begin');
    await db.query('select from public_entities where id = $1 for no key update', [id]);
    await fan.client
      .from('entity_follows')
      .insert({ follower_user_id: fan.id, public_entity_id: id })
      .throwOnError();
    await db.query('commit');
  });
  await send('Night Guides');
  expect(await countRows('entity_follows where public_entity_id = $1', [id])).toBe(1);
});

test('all activity about a busy event gets the new title, and is hidden at once if the event becomes private or hides its venue', async () => {
  const change = (fields: object) =>
    backend.service().from('watch_events').update(fields).eq('id', eventId).throwOnError();
  const told = async () =>
    (await backend.guest().from('pulse_activity').select('id', { count: 'exact', head: true })).count;

  await change({ title: 'Moonlight' });
  await finishWork();
  expect(await countRows(`pulse_activity where event_id = $1 and summary like '% Moonlight'`)).toBe(
    CROWD_SIZE,
  );
  expect(await told()).toBe(CROWD_SIZE);

  await change({ venue_name: 'Casa 14' });
  await finishWork();
  await change({ venue_address: 'Calle Durango 14' });
  expect(await told()).toBe(0);
  await finishWork();
  expect(await told()).toBe(CROWD_SIZE);

  await backend.sql(`update pulse_city_changes set changed_at = 'epoch'`);
  await change({ visibility: 'private' });
  expect(await told()).toBe(0);
  // This row informs the members who are looking at Pulse that something in their city has changed.
  expect(await countRows(`pulse_city_changes where changed_at > 'epoch'`, [])).toBe(1);
});

test('every follower is notified of a live broadcast, and the push for a message doesn’t wait for all of these notifications', async () => {
  await backend.sql(
    `insert into notification_devices (user_id, expo_push_token, platform) select id, id::text, 'ios' from profiles`,
  );
  await backend.sql('delete from private.pushes');
  const { data } = await host.client
    .from('pulse_live_sessions')
    .insert({ created_by: host.id, title: 'Soundcheck', city_key: 'miami' })
    .select('id')
    .single()
    .throwOnError();

  await host.client.rpc('notify_go_live_started', { p_session_id: data.id }).throwOnError();
  await finishWork();
  expect(await countRows('user_notifications where entity_id = $1', [data.id])).toBe(CROWD_SIZE);

  await backend.sql(`select private.notify_member($1, 'dm_message:1', 'system', 'Hello', null)`, [host.id]);
  const claim = () => backend.sql<{ title: string | null }>('select title from claim_pushes()');
  expect(await claim()).toContainEqual({ title: 'Hello' });

  // Nobody gets a push about a broadcast that has ended. In this test, only those pushes have no title.
  await host.client.from('pulse_live_sessions').update({ status: 'ended' }).eq('id', data.id).throwOnError();
  await finishWork();
  expect(await claim()).not.toContainEqual({ title: null });
});
