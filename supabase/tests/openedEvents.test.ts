import { withConnection } from '@dev/backend/postgres/connections';
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend();
let host: Member;
let guest: Member;

beforeAll(async () => {
  [host, guest] = await Promise.all([backend.createMember(), backend.createMember()]);
});

async function throwParty(visibility = 'private') {
  const event = await insertEvent(backend, { created_by: host.id, visibility });
  await backend.sql(
    `with post as (insert into pulse_posts (id, event_id, creator_id, content_text) values ($1, $1, $2, 'Hi')),
       comment as (
         insert into content_comments (id, content_type, content_id, user_id, body) values ($1, 'event', $1, $2, 'Hi')),
       room as (insert into pulse_audio_rooms (id, event_id, host_id, title) values ($1, $1, $2, 'Talk')),
       set as (
         insert into festival_sessions (id, parent_event_id, title, artist_name, festival_day, starts_at, ends_at, stage_name, stage_type)
         values ($1, $1, 'Set', 'Los Ecos', now(), now(), now() + interval '1 hour', 'Main', 'main'))
     insert into event_invites (event_id, inviter_id, invitee_id, is_from_host) values ($1, $2, $3, true)`,
    [event, host.id, guest.id],
  );
  return event;
}

async function open(event: string) {
  const { error } = await host.client.from('watch_events').update({ visibility: 'public' }).eq('id', event);
  return error?.message ?? 'opened';
}

const answer = (event: string) =>
  guest.client.from('event_rsvps').insert({ event_id: event, user_id: guest.id, status: 'going' });

const LEFT_BY_GUESTS = {
  'an answer': "event_rsvps (event_id, user_id, status) values ($1, $2, 'not_going')",
  'an answer of a guest whom the host has made a co-host':
    "event_rsvps (event_id, user_id, status, is_from_team) values ($1, $2, 'going', true)",
  'a check-in': "event_checkins (event_id, user_id, expires_at) values ($1, $2, now() + interval '1 hour')",
  'a plan': "event_room_plans (event_id, user_id, plan_type, title) values ($1, $2, 'other', 'Tacos')",
  'a post': "pulse_posts (event_id, creator_id, content_text) values ($1, $2, 'Hi')",
  'a photo': "pulse_clips (event_id, creator_id, media_url) values ($1, $2, 'photo.jpg')",
  'a broadcast':
    "pulse_live_sessions (event_id, created_by, title, city_key) values ($1, $2, 'Hi', 'austin')",
  'an audio room': "pulse_audio_rooms (event_id, host_id, title) values ($1, $2, 'Talk')",
  'a seat in an audio room': 'pulse_audio_room_participants (room_id, user_id) values ($1, $2)',
  'a message': "content_comments (content_type, content_id, user_id, body) values ('event', $1, $2, 'Hi')",
  'a comment on a post':
    "content_comments (content_type, content_id, user_id, body) values ('pulse_post', $1, $2, 'Hi')",
  'a message about a session':
    "content_comments (content_type, content_id, user_id, body) select 'social_room', id, $2, 'Hi' from social_rooms where parent_event_id = $1",
  'a reaction': "content_comment_reactions (comment_id, user_id, reaction) values ($1, $2, '👍')",
  'a repost':
    "content_reposts (original_content_type, original_content_id, user_id) values ('event', $1, $2)",
};

test("an event that was visible only to its guests can't be made public after a guest has left something there", async () => {
  for (const [left, columns] of Object.entries(LEFT_BY_GUESTS)) {
    const [event, untouched] = [await throwParty(), await throwParty('event_only')];
    await backend.sql(`insert into ${columns}`, [event, guest.id]);
    expect([left, await open(event), await open(untouched)]).toEqual([left, 'event_has_guests', 'opened']);
  }
});

test('before an event is made public, every table that can contain something from its guests is checked', async () => {
  const ONLY_FOR_ITS_MEMBER_OR_THE_HOSTS = [
    'event_clicks', 'event_hosts', 'event_invites', 'event_room_chat_reads', 'event_saves', 'pulse_reports',
    'user_event_attendance', 'watch_event_participations',
  ]; // prettier-ignore
  // Activity rows have their own trigger, and members can't write video moments.
  const OTHERS = ['pulse_activity', 'video_moments'];
  const tables = await backend.sql<{ name: string }>(`
    select relname as name from pg_class
    where relnamespace = 'public'::regnamespace and relkind = 'r'
      and exists (select from pg_attribute where attrelid = pg_class.oid and attname ~ 'event_id$' and not attisdropped)
      and exists (select from pg_constraint where conrelid = pg_class.oid and confrelid = 'auth.users'::regclass)
      and not exists (
        select from pg_depend join pg_rewrite on pg_rewrite.oid = objid
        where refobjid = pg_class.oid and ev_class = 'private.event_traces'::regclass)
    order by name`);
  expect(tables.map(({ name }) => name)).toEqual([...ONLY_FOR_ITS_MEMBER_OR_THE_HOSTS, ...OTHERS].toSorted());
});

test("a private event with guests can't be made public in the editor, by publishing a draft again, or by hiding it first", async () => {
  const event = {
    title: 'Dinner',
    starts_at: hoursFromNow(24),
    source_payload: { client_publish_id: crypto.randomUUID() },
  };
  const publish = (p_attempt: number, visibility: string, p_event_id?: string) => {
    const p_event = { ...event, visibility };
    return host.client.rpc('publish_my_event', { p_event, p_attempt, p_event_id });
  };
  const { data: id } = await publish(1, 'private').throwOnError();
  await backend.sql(`update watch_events set review_status = 'approved' where id = $1`, [id]);
  await backend.sql(`insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'going')`, [
    id,
    guest.id,
  ]);

  const p_publication_id = event.source_payload.client_publish_id;
  await host.client.rpc('withdraw_publication', { p_publication_id, p_attempt: 1 }).throwOnError();
  expect((await publish(2, 'public')).error?.message).toBe('event_has_guests');
  event.source_payload.client_publish_id = crypto.randomUUID();
  expect((await publish(3, 'public', id ?? '')).error?.message).toBe('event_has_guests');
  await host.client
    .from('watch_events')
    .update({ status: 'hidden' })
    .eq('id', id ?? '')
    .throwOnError();
  expect(await open(id ?? '')).toBe('event_has_guests');
});

test('a host who made an event private by mistake can make it public again, until a guest has written there', async () => {
  const event = await throwParty('public');
  await answer(event).throwOnError();
  const close = () =>
    host.client.from('watch_events').update({ visibility: 'private' }).eq('id', event).throwOnError();
  await close();
  expect(await open(event)).toBe('opened');
  await close();
  const comment = { content_type: 'event', content_id: event, user_id: guest.id, body: 'The code is 4711' };
  await guest.client.from('content_comments').insert(comment).throwOnError();
  expect(await open(event)).toBe('event_has_guests');
  await guest.client.from('content_comments').delete().eq('user_id', guest.id).throwOnError();
  expect(await open(event)).toBe('opened');
});

test("an event can't be made public again if a guest has changed older content while the event was private", async () => {
  const CHANGES = {
    event_rsvps: [`(event_id, user_id, status) values ($1, $2, 'not_going')`, `status = 'going'`],
    event_checkins: [
      `(event_id, user_id, expires_at) values ($1, $2, now() + interval '1 hour')`,
      'checked_in_at = now()',
    ],
    event_room_plans: [
      `(event_id, user_id, plan_type, title) values ($1, $2, 'other', 'Tacos')`,
      `title = 'At 12 Oak Lane'`,
    ],
    pulse_posts: [
      `(event_id, creator_id, content_text, visibility) values ($1, $2, 'Hi', 'private')`,
      `visibility = 'public'`,
    ],
    pulse_clips: [
      `(event_id, creator_id, media_url) values ($1, $2, 'photo.jpg')`,
      `caption = 'The code is 4711'`,
    ],
    pulse_live_sessions: [
      `(event_id, created_by, title, city_key) values ($1, $2, 'Hi', 'austin')`,
      `title = 'On Oak Lane'`,
    ],
  };
  for (const [table, [columns, change]] of Object.entries(CHANGES)) {
    const event = await throwParty('public');
    await backend.sql(`insert into ${table} ${columns}`, [event, guest.id]);
    const close = () =>
      host.client.from('watch_events').update({ visibility: 'private' }).eq('id', event).throwOnError();
    await close();
    const changeBy = ({ id }: Member) =>
      withConnection(backend.address.databaseUrl, async (connection) => {
        await connection.query(`select set_config('request.jwt.claims', $1, false)`, [
          JSON.stringify({ sub: id }),
        ]);
        await connection.query(`update ${table} set ${change} where event_id = $1`, [event]);
      });
    await backend.sql(`update ${table} set event_id = event_id where event_id = $1`, [event]);
    expect([table, await open(event)]).toEqual([table, 'opened']);
    await close();
    await changeBy(guest);
    expect([table, await open(event)]).toEqual([table, 'event_has_guests']);
  }
});

test("a broadcast that is removed from a private event doesn't reveal the comments of members who shared it", async () => {
  const event = await throwParty();
  const { data: live } = await host.client
    .from('pulse_live_sessions')
    .insert({ created_by: host.id, event_id: event, title: 'Hi', city_key: 'austin' })
    .select('id')
    .single()
    .throwOnError();
  const repost = { original_content_type: 'live_session', original_content_id: live.id, user_id: guest.id };
  await guest.client
    .from('content_reposts')
    .insert({ ...repost, commentary: 'Only for us' })
    .throwOnError();
  await host.client.from('pulse_live_sessions').update({ event_id: null }).eq('id', live.id).throwOnError();
  expect(
    (await backend.guest().from('pulse_live_sessions').select('id').eq('id', live.id)).data,
  ).toHaveLength(1);
  expect((await backend.guest().from('content_reposts').select()).data).toEqual([]);
});

test('after an event is made public, nobody can see that a guest had responded and withdrawn', async () => {
  await backend.sql(`insert into profiles (id, privacy_visibility) values ($1, 'public')`, [guest.id]);
  const event = await throwParty();
  await answer(event).throwOnError();
  await guest.client.from('event_rsvps').delete().eq('event_id', event).throwOnError();
  expect(await open(event)).toBe('opened');
  await backend.runJob('continue-work');
  expect((await backend.guest().from('pulse_activity').select().eq('event_id', event)).data).toEqual([]);
});

test('if a guest writes while the host makes the event public, one of the two is refused', async () => {
  const during = <T>(slow: string, event: string, act: () => Promise<T>) =>
    withConnection(backend.address.databaseUrl, async (connection) => {
      await connection.query('begin');
      await connection.query(slow, [event]);
      return act().finally(() => connection.query('commit'));
    });

  const written = await throwParty();
  const post = `insert into pulse_posts (event_id, creator_id, content_text) values ($1, '${guest.id}', 'Hi')`;
  expect(await during(post, written, () => open(written))).toBe('event_has_guests');

  const opened = await throwParty();
  const posts = () =>
    guest.client.from('pulse_posts').insert({ event_id: opened, creator_id: guest.id, content_text: 'Hi' });
  const posting = await during(
    `update watch_events set visibility = 'public' where id = $1`,
    opened,
    async () => {
      const attempts = [
        posts().then(({ error }) => error?.message),
        answer(opened).then(({ error }) => error?.message),
      ];
      await new Promise((resolve) => setTimeout(resolve, 500));
      return { attempts };
    },
  );
  expect(await Promise.all(posting.attempts)).toEqual(['event_was_opened', 'event_was_opened']);
  expect((await posts()).error).toBeNull();
});
