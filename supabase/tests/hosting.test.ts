import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesUpdate } from '@/core/backend/database.generated';

const backend = setUpTestBackend();
const createMembers = async <Names extends string>(...names: Names[]) =>
  Object.fromEntries(
    await Promise.all(names.map(async (name) => [name, await backend.createMember()])),
  ) as Record<Names, Member>;

const block = (from: Member, whom: Member) =>
  from.client.from('user_blocks').insert({ blocker_id: from.id, blocked_id: whom.id }).throwOnError();
const nameHost = (host: Member, event_id: string, { id }: Member) =>
  host.client
    .from('event_hosts')
    .insert({ event_id, user_id: id, can_edit_details: true, can_send_blasts: true })
    .throwOnError();
const invite = (from: Member, p_event_id: string, { id }: Member) =>
  from.client.rpc('send_event_invite', { p_event_id, p_invitee_id: id });

/** Returns the tables in which a member can read this text. Searches only the columns that members may read. */
async function whereFound({ id }: Member, words: string): Promise<string[]> {
  const searches = await backend.sql<{ search: string }>(`
    select format('select %L as name from (select %s from public.%I) as found where found::text ~ $1',
      relname, string_agg(quote_ident(attname), ', '), relname) as search
    from pg_class join pg_attribute on attrelid = pg_class.oid and attnum > 0 and not attisdropped
    where relnamespace = 'public'::regnamespace and relkind in ('r', 'v')
      and has_column_privilege('authenticated', attrelid, attnum, 'select')
    group by relname`);
  const union = searches.map(({ search }) => search).join(' union ');
  return (await backend.sqlAs({ id })<{ name: string }>(union, [words])).map(({ name }) => name).sort();
}

type Scene = { host: Member; coHost: Member; leaver: Member; eventId: string };
async function asHost({ host, coHost, leaver, eventId }: Scene) {
  await nameHost(host, eventId, leaver);
  // Co-hosts can't invite each other. With an invitation, they could still enter after the host has removed them.
  expect((await invite(coHost, eventId, leaver)).error?.message).toBe('invitee_already_going');
}
const asGuest = ({ host, leaver, eventId }: Scene) => invite(host, eventId, leaver);

test.each<[string, string, (scene: Scene) => unknown, (scene: Scene) => unknown]>([
  [
    'a co-host who is removed',
    'event_only',
    asHost,
    ({ host, leaver, eventId }) =>
      host.client
        .from('event_hosts')
        .delete()
        .match({ event_id: eventId, user_id: leaver.id })
        .throwOnError(),
  ],
  ['a co-host whom the creator blocks', 'event_only', asHost, ({ host, leaver }) => block(host, leaver)],
  ['a co-host who blocks the creator', 'event_only', asHost, ({ host, leaver }) => block(leaver, host)],
  [
    'a guest who is turned away',
    'event_only',
    asGuest,
    async ({ host, leaver, eventId }) => {
      const [rsvp] = await backend.sql<{ id: string }>(
        'select id from event_rsvps where event_id = $1 and user_id = $2',
        [eventId, leaver.id],
      );
      await host.client
        .rpc('respond_to_guest_request', { p_rsvp_id: rsvp?.id ?? null, p_decision: 'denied' })
        .throwOnError();
    },
  ],
  ['a guest whom the creator blocks', 'event_only', asGuest, ({ host, leaver }) => block(host, leaver)],
  [
    'a visitor of an event that turns private',
    'public',
    () => undefined,
    ({ host, eventId }) =>
      host.client.from('watch_events').update({ visibility: 'private' }).eq('id', eventId).throwOnError(),
  ],
])(
  '%s gets no new information, and their audio room and invite link stop working',
  async (_, visibility, enter, shutOut) => {
    const { host, coHost, leaver, before, after, stranger } = await createMembers(
      'host',
      'coHost',
      'leaver',
      'before',
      'after',
      'stranger',
    );
    const { client } = leaver;
    const eventId = await insertEvent(backend, {
      created_by: host.id,
      visibility,
      venue_address: '12 Oak Lane',
    });
    const scene = { host, coHost, leaver, eventId };
    await nameHost(host, eventId, coHost);
    await client.from('profiles').insert({ id: leaver.id }).throwOnError();
    const planId = crypto.randomUUID();
    const commentId = crypto.randomUUID();

    await enter(scene);
    if (visibility !== 'public')
      await client
        .from('event_rsvps')
        .insert({ event_id: eventId, user_id: leaver.id, status: 'maybe' })
        .throwOnError();
    await client
      .from('event_room_plans')
      .insert({ id: planId, event_id: eventId, user_id: leaver.id, plan_type: 'other', title: 'Tacos' })
      .throwOnError();
    await client
      .from('content_comments')
      .insert({ id: commentId, user_id: leaver.id, content_type: 'event', content_id: eventId, body: 'Hi' })
      .throwOnError();
    const { data: room } = await client
      .rpc('open_audio_room', { p_event_id: eventId, p_title: 'Hangout' })
      .throwOnError();
    await client.rpc('join_audio_room', { p_room_id: room.id }).throwOnError();
    const { data: p_token } = await client.rpc('issue_unlisted_event_link', { p_event_id: eventId });
    for (const guest of [before, after]) await invite(leaver, eventId, guest).throwOnError();

    /** Does everything by which `leaver` could learn something about this guest. */
    async function visit(guest: Member) {
      await invite(host, eventId, guest).throwOnError();
      await guest.client
        .from('event_rsvps')
        .insert({ event_id: eventId, user_id: guest.id, status: 'going' })
        .throwOnError();
      await guest.client
        .from('content_comments')
        .insert({
          user_id: guest.id,
          content_type: 'event',
          content_id: eventId,
          body: 'Hello',
          parent_comment_id: commentId,
        })
        .throwOnError();
      await guest.client
        .from('content_comment_reactions')
        .insert({ comment_id: commentId, user_id: guest.id, reaction: '👍' })
        .throwOnError();
      await guest.client.rpc('request_meetup_join', { p_plan_id: planId });
      await guest.client.rpc('join_audio_room', { p_room_id: room.id });
      await coHost.client
        .from('content_comments')
        .insert({
          user_id: coHost.id,
          content_type: 'event',
          content_id: eventId,
          body: `Let in ${guest.id}`,
          is_host_announcement: true,
        })
        .throwOnError();
      await backend.runJob('continue-work');
    }
    await visit(before);
    expect(await whereFound(leaver, before.id)).toEqual(
      expect.arrayContaining([
        'content_comment_reactions',
        'dm_meetup_join_requests',
        'event_invites',
        'pulse_audio_room_participants',
        'user_notifications',
      ]),
    );

    await shutOut(scene);
    await visit(after);
    expect(await whereFound(leaver, `${after.id}|Oak Lane`)).toEqual(await whereFound(stranger, after.id));
    expect(
      (await client.from('watch_events').update({ title: 'Mine' }).eq('id', eventId).select('id')).data,
    ).toEqual([]);
    expect(
      (await stranger.client.rpc('redeem_unlisted_event_link', { p_event_id: eventId, p_token })).data,
    ).toBe(false);

    expect(
      (
        await client
          .from('content_comment_reactions')
          .insert({ comment_id: commentId, user_id: leaver.id, reaction: '👋' })
      ).error?.code,
    ).toBe('42501');

    await backend.runJob('remove-outsiders');
    expect(await backend.sql('select status from pulse_audio_rooms where id = $1', [room.id])).toEqual([
      { status: 'closed' },
    ]);
  },
);

test('a visitor’s audio room and post at a public event stay open to others during a review, until the event turns private', async () => {
  const { host, visitor, listener } = await createMembers('host', 'visitor', 'listener');
  const event_id = await insertEvent(backend, { created_by: host.id });
  const { data: room } = await visitor.client
    .rpc('open_audio_room', { p_event_id: event_id, p_title: 'Hangout' })
    .throwOnError();
  for (const { client } of [visitor, listener])
    await client.rpc('join_audio_room', { p_room_id: room.id }).throwOnError();
  await visitor.client
    .from('pulse_posts')
    .insert({ creator_id: visitor.id, content_text: 'Who is in?', event_id })
    .throwOnError();
  const change = (columns: TablesUpdate<'watch_events'>) =>
    host.client.from('watch_events').update(columns).eq('id', event_id).throwOnError();
  async function count() {
    await backend.runJob('remove-outsiders');
    const { data: roster } = await listener.client.rpc('get_audio_room_roster', { p_room_id: room.id });
    const { data: posts } = await listener.client.from('pulse_posts').select('id').eq('event_id', event_id);
    return [roster?.length, posts?.length];
  }

  await change({ description: 'Bring a friend' });
  expect((await listener.client.from('watch_events').select('id').eq('id', event_id)).data).toEqual([]);
  expect(await count()).toEqual([2, 1]);
  await change({ visibility: 'private' });
  expect(await count()).toEqual([0, 0]);
});

test("an invited guest who was turned away can't enter the room, even while a change is being reviewed", async () => {
  const { host, guest } = await createMembers('host', 'guest');
  const event_id = await insertEvent(backend, { created_by: host.id, visibility: 'private' });
  await invite(host, event_id, guest).throwOnError();
  await backend.sql(
    `insert into event_rsvps (event_id, user_id, status, approval_status) values ($1, $2, 'going', 'denied')`,
    [event_id, guest.id],
  );
  const entersRoom = async () => (await guest.client.rpc('can_access_event', { p_event_id: event_id })).data;
  expect(await entersRoom()).toBe(false);
  await host.client.from('watch_events').update({ title: 'Another party' }).eq('id', event_id).throwOnError();
  expect(await entersRoom()).toBe(false);
});

test('guests see a named host only once the host has opened the event', async () => {
  const { host, named, guest } = await createMembers('host', 'named', 'guest');
  const eventId = await insertEvent(backend, { created_by: host.id });
  await nameHost(host, eventId, named);
  const hostsFor = async ({ client }: Member) =>
    (await client.from('event_hosts').select('user_id').eq('event_id', eventId).throwOnError()).data.length;
  expect(await Promise.all([host, named, guest].map(hostsFor))).toEqual([1, 1, 0]);
  await named.client.rpc('record_event_view', { p_event_id: eventId }).throwOnError();
  expect(await hostsFor(guest)).toBe(1);
});
