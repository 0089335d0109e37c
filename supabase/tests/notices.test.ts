import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert } from '@/core/backend/database.generated';

type Notice = {
  key: string;
  status: string;
  told: string | null;
  params: Record<string, unknown> | null;
  entity_id: string | null;
};

const backend = setUpTestBackend();
const finishWork = () => backend.runJob('continue-work');

async function join(name: string): Promise<Member> {
  const member = await backend.createMember();
  await backend.sql('insert into profiles (id, display_name) values ($1, $2)', [member.id, name]);
  return member;
}

/** What a member's inbox shows, without the badges that almost every deed earns. */
const inboxOf = ({ id }: Member, where = 'true') =>
  backend.sql<Notice>(
    `select metadata ->> 'notification_key' as key, status, metadata ->> 'told' as told, metadata -> 'i18n_params' as params,
       entity_id
     from user_notifications n
     where user_id = $1 and status <> 'dismissed' and private.still_holds(n) and metadata ->> 'notification_key' not like 'badge_earned:%' and ${where}
     order by created_at desc`,
    [id],
  );

const keysOf = async (member: Member) => (await inboxOf(member)).map(({ key }) => key).sort();
const readAll = ({ id }: Member) =>
  backend.sql(
    "update user_notifications set status = 'read', read_at = now() where user_id = $1 and status = 'unread'",
    [id],
  );

const comment = (by: Member, eventId: string, fields = {}) =>
  by.client
    .from('content_comments')
    .insert({ user_id: by.id, content_type: 'event', content_id: eventId, body: 'Hello', ...fields })
    .select('id')
    .single()
    .throwOnError();

async function answer({ id, client }: Member, eventId: string, status: string) {
  const key = { event_id: eventId, user_id: id };
  const { data } = await client.from('event_rsvps').update({ status }).match(key).select('id').throwOnError();
  if (data.length === 0)
    await client
      .from('event_rsvps')
      .insert({ ...key, status })
      .throwOnError();
}

test('words that nobody reviewed reach a co-host only once they have opened the event', async () => {
  const [host, named] = await Promise.all([join('Hana'), join('Ben')]);
  const event_id = await insertEvent(backend, { created_by: host.id });
  const rights = { can_manage_guests: true };
  await host.client
    .from('event_hosts')
    .insert({ event_id, user_id: named.id, ...rights })
    .throwOnError();

  await comment(host, event_id, { is_host_announcement: true });
  const change = { title: 'Win a phone', starts_at: hoursFromNow(20) };
  await host.client.from('watch_events').update(change).eq('id', event_id).throwOnError();
  await answer(host, event_id, 'going');
  await named.client.rpc('request_my_event_start_reminders').throwOnError();
  expect(await inboxOf(named)).toEqual([]);
  await named.client.rpc('record_event_view', { p_event_id: event_id }).throwOnError();
  await comment(host, event_id, { is_host_announcement: true });
  expect(await inboxOf(named)).toMatchObject([{ told: 'event_announcement' }]);
});

test('what many do to one thing is one notification, which follows them', async () => {
  const [host, ben, cleo] = await Promise.all([join('Hana'), join('Ben'), join('Cleo')]);
  const eventId = await insertEvent(backend, { created_by: host.id, title: 'Fado Night' });

  await answer(ben, eventId, 'going');
  await answer(cleo, eventId, 'maybe');
  const [guests] = await inboxOf(host);
  expect(guests).toMatchObject({
    key: `event_rsvps:${eventId}`,
    status: 'unread',
    params: { actor: 'Cleo', count: 2, others: 1, target: 'Fado Night' },
  });
  expect(await inboxOf(ben)).toMatchObject([{ key: `rsvp_confirmed:${eventId}`, told: 'answerGoing' }]);

  // Taking it back and doing it again is no news.
  await readAll(host);
  await answer(cleo, eventId, 'not_going');
  expect(await inboxOf(host)).toMatchObject([{ status: 'read', params: { actor: 'Ben', count: 1 } }]);
  expect(await inboxOf(cleo)).toEqual([]);
  await answer(cleo, eventId, 'going');
  expect(await inboxOf(host)).toMatchObject([{ status: 'read', params: { count: 2 } }]);

  await Promise.all([answer(ben, eventId, 'not_going'), answer(cleo, eventId, 'not_going')]);
  expect(await inboxOf(host)).toEqual([]);
});

test('comments, replies, reactions and likes reach whom they concern, once', async () => {
  const [host, ben, cleo] = await Promise.all([join('Hana'), join('Ben'), join('Cleo')]);
  const eventId = await insertEvent(backend, { created_by: host.id });

  const { data: first } = await comment(ben, eventId);
  await comment(host, eventId, { parent_comment_id: first.id });
  await cleo.client
    .from('content_comment_reactions')
    .insert({ comment_id: first.id, user_id: cleo.id, reaction: '🔥' })
    .throwOnError();
  await cleo.client
    .from('content_likes')
    .insert({ user_id: cleo.id, content_type: 'event', content_id: eventId })
    .throwOnError();

  expect(await keysOf(ben)).toEqual([
    `comment_on_content:${first.id}:reactions`,
    `comment_reply:${first.id}`,
  ]);
  expect(await keysOf(host)).toEqual([`comment_on_content:${eventId}`, `content_likes:${eventId}`]);
  // Who likes an item stays theirs.
  const [likes] = await backend.sql<{ metadata: object }>(
    "select metadata from user_notifications where metadata ->> 'notification_key' = $1",
    [`content_likes:${eventId}`],
  );
  expect(JSON.stringify(likes)).not.toMatch(new RegExp(`Cleo|${cleo.id}`));

  await ben.client.from('content_comments').delete().eq('id', first.id).throwOnError();
  expect(await inboxOf(ben)).toEqual([]);
  expect(await keysOf(host)).toEqual([`content_likes:${eventId}`]);
});

test('a removed post takes along what was told about it', async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  const [post] = await backend.sql<{ id: string }>(
    "insert into pulse_posts (creator_id, content_text) values ($1, 'Soundcheck') returning id",
    [ana.id],
  );
  const about = { content_type: 'pulse_post' };
  const { data: question } = await comment(ben, post?.id ?? '', about);
  await comment(ana, post?.id ?? '', { ...about, parent_comment_id: question.id });
  expect([await inboxOf(ana), await inboxOf(ben)]).toMatchObject([
    [{ told: 'commentPost' }],
    [{ told: 'reply' }],
  ]);

  await ana.client
    .from('pulse_posts')
    .update({ status: 'removed' })
    .eq('id', post?.id ?? '')
    .throwOnError();
  expect([await inboxOf(ana), await inboxOf(ben)]).toEqual([[], []]);
});

test('fans of a team are reminded of its match, which the reminder opens, unless they switched that off', async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  await backend.sql("insert into fan_passports (user_id, world_cup_teams) values ($1, '{XA}')", [ana.id]);
  await backend.sql(`
    with team as (insert into teams (name, code) values ('Xanadu', 'XA') returning id)
    insert into matches (source_name, match_number, team_a_id, team1_name, team2_name, kickoff_at)
    select source, 7, id, 'Xanadu', 'Utopia', now() + interval '3 hours'
    from team, unnest(array['openfootball/worldcup.json', 'friendlies']) as source`);
  await ana.client.rpc('request_my_team_match_reminders').throwOnError();
  const reminders = await backend.sql<{ link: string }>(
    "select metadata ->> 'deep_link' as link from user_notifications where user_id = $1 order by link",
    [ana.id],
  );
  expect(reminders).toEqual([{ link: 'oravine://match/wc2026-007' }, { link: 'oravine://world-cup' }]);

  await backend.sql('insert into fan_passports (user_id) values ($1)', [ben.id]);
  for (const off of [
    'pref:matchAlertsAndUpdates:0',
    'sport-pref:football_soccer:events:1:alerts:0',
    'team-pref:XA:alerts:1:reminders:0',
  ]) {
    await backend.sql('update fan_passports set world_cup_teams = $2 where user_id = $1', [
      ben.id,
      ['XA', off],
    ]);
    expect((await ben.client.rpc('request_my_team_match_reminders').throwOnError()).data).toBe(0);
  }
});

test('a block and the end of an account take back what they caused, and nothing new comes', async () => {
  const [ana, ben, cleo] = await Promise.all([join('Ana'), join('Ben'), join('Cleo')]);
  const eventId = await insertEvent(backend, { created_by: ana.id });
  const follow = (by: Member) =>
    by.client
      .from('user_follows')
      .insert({ user_id: by.id, subject_type: 'user', subject_key: ana.id })
      .throwOnError();
  await follow(ben);
  await follow(cleo);
  await comment(ben, eventId);
  expect(await inboxOf(ana, "metadata ->> 'told' = 'follow'")).toMatchObject([{ params: { count: 2 } }]);

  await ana.client.from('user_blocks').insert({ blocker_id: ana.id, blocked_id: ben.id }).throwOnError();
  expect(await inboxOf(ana)).toMatchObject([{ told: 'follow', params: { actor: 'Cleo', count: 1 } }]);
  await comment(ben, eventId);
  await answer(ben, eventId, 'going');
  expect(await inboxOf(ana)).toHaveLength(1);

  await backend.service().auth.admin.deleteUser(cleo.id);
  await finishWork();
  expect(await inboxOf(ana)).toEqual([]);
});

test('guests hear of what changes at once, and are reminded of the start that holds', async () => {
  const [host, ben, stranger] = await Promise.all([join('Hana'), join('Ben'), join('Sam')]);
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
  const eventId = await insertEvent(backend, {
    created_by: host.id,
    starts_at: inHours(3),
    ends_at: inHours(9),
  });
  await answer(ben, eventId, 'going');
  const ofEvent = async (member: Member) =>
    (await inboxOf(member, `metadata ->> 'notification_key' ~ '^(match_reminder|event_update):'`)).map(
      ({ told }) => told,
    );

  await backend.runJob('remind-of-starts');
  expect([await ofEvent(host), await ofEvent(ben), await ofEvent(stranger)]).toEqual([
    ['reminder'],
    ['reminder'],
    [],
  ]);
  // Dismissed, it stays away.
  await host.client
    .from('user_notifications')
    .update({ status: 'dismissed' })
    .eq('user_id', host.id)
    .throwOnError();
  expect((await host.client.rpc('request_my_event_start_reminders')).data).toBe(0);
  expect(await ofEvent(host)).toEqual([]);

  // New words wait for review, yet guests see the new time already.
  await host.client
    .from('watch_events')
    .update({ starts_at: inHours(5), title: 'Fado by the river' })
    .eq('id', eventId)
    .throwOnError();
  await finishWork();
  expect(await ofEvent(ben)).toEqual(['event_time']);
  const ofChange = (member: Member) =>
    inboxOf(member, "metadata ->> 'notification_key' like 'event_saved:%'");
  expect(await ofChange(host)).toMatchObject([
    { told: 'eventSubmitted', params: { target: 'Fado by the river' } },
  ]);
  expect((await ben.client.rpc('request_my_event_start_reminders')).data).toBe(1);
  await readAll(ben);
  await backend.sql("update watch_events set review_status = 'approved' where id = $1", [eventId]);
  expect(await inboxOf(ben, "status = 'unread'")).toEqual([]);
  expect(new Set(await ofEvent(ben))).toEqual(new Set(['event_time', 'reminder']));

  await host.client
    .from('watch_events')
    .update({ starts_at: inHours(6) })
    .eq('id', eventId)
    .throwOnError();
  expect([await ofChange(host), await ofChange(ben)]).toMatchObject([[{ told: 'eventChanged' }], []]);

  await host.client.from('watch_events').update({ status: 'cancelled' }).eq('id', eventId).throwOnError();
  await finishWork();
  expect(await ofEvent(ben)).toEqual(['event_cancelled']);
  expect(await inboxOf(ben, "metadata ->> 'told' = 'answerGoing'")).toEqual([]);
});

type Change = Partial<TablesInsert<'watch_events'>>;
const PUT_AWAY = { status: 'hidden', visibility: 'private' };

test.each<[name: string, changes: Change[], told: string | undefined]>([
  ['a new time', [{ starts_at: hoursFromNow(30) }], 'event_time'],
  ['a new place', [{ venue_name: 'Queens Town Hall' }], 'event_place'],
  ['both', [{ starts_at: hoursFromNow(30), venue_name: 'Queens Town Hall' }], 'event_time_place'],
  [
    'one after the other',
    [{ starts_at: hoursFromNow(30) }, { venue_name: 'Queens Town Hall' }],
    'event_time_place',
  ],
  [
    'both, then the time again',
    [{ starts_at: hoursFromNow(30), venue_name: 'Queens Town Hall' }, { starts_at: hoursFromNow(31) }],
    'event_time_place',
  ],
  ['new words', [{ title: 'Salsa on the roof' }], undefined],
  ['no date', [{ status: 'postponed' }], 'event_postponed'],
  ['the same date after all', [{ status: 'postponed' }, { status: 'published' }], 'event_time'],
  [
    'a new place for what had no date',
    [{ status: 'postponed' }, { venue_name: 'Queens Town Hall' }, { status: 'published' }],
    'event_time_place',
  ],
  [
    'a new place that they had yet to read of when the date fell through',
    [{ venue_name: 'Queens Town Hall' }, { status: 'postponed' }, { status: 'published' }],
    'event_time_place',
  ],
  ['an end', [{ status: 'cancelled' }], 'event_cancelled'],
  ['an end, and its removal', [{ status: 'cancelled' }, PUT_AWAY], 'event_cancelled'],
  ['its hiding', [PUT_AWAY], 'event_cancelled'],
  ['its deletion', [{ status: 'deleted' }], 'event_cancelled'],
  ['its deletion when it is over', [{ starts_at: hoursFromNow(-9) }, { status: 'deleted' }], undefined],
])('guests and the waitlist are told of %s, while a change is reviewed too', async (_name, changes, told) => {
  const [host, ben, cleo] = await Promise.all([join('Hana'), join('Ben'), join('Cleo')]);
  for (const state of [{}, { review_status: 'needs_review', awaits_change_review: true }]) {
    const eventId = await insertEvent(backend, { created_by: host.id, venue_name: 'Brooklyn Town Hall' });
    await answer(ben, eventId, 'going');
    await answer(cleo, eventId, 'waitlist');
    for (const change of [state, ...changes])
      await backend.service().from('watch_events').update(change).eq('id', eventId).throwOnError();
    await finishWork();
    for (const guest of [ben, cleo]) {
      const news = await inboxOf(
        guest,
        `metadata ->> 'notification_key' ~ '^event_(update|cancelled):${eventId}'`,
      );
      expect(news.map((notice) => notice.told)).toEqual(told ? [told] : []);
      // It leads nowhere once the event can't be opened.
      const { data: event } = await guest.client.from('watch_events').select('id').eq('id', eventId);
      if (told) expect(news[0]?.entity_id).toBe(event?.length ? eventId : null);
    }
  }
});

test('who had asked to come hears that an event was put away, and its hosts keep no news of its guests', async () => {
  const [host, helper, ben] = await Promise.all([join('Hana'), join('Cleo'), join('Ben')]);
  const event_id = await insertEvent(backend, { created_by: host.id, guest_approval_required: true });
  const rights = { can_manage_guests: true };
  await host.client
    .from('event_hosts')
    .insert({ event_id, user_id: helper.id, ...rights })
    .throwOnError();
  await answer(ben, event_id, 'going');
  const toldOf = async (member: Member) => (await inboxOf(member)).map(({ told }) => told);
  expect([await toldOf(host), await toldOf(helper)]).toEqual([['request'], ['request']]);

  await host.client.from('event_hosts').delete().match({ event_id, user_id: helper.id }).throwOnError();
  await finishWork();
  expect([await toldOf(host), await toldOf(helper)]).toEqual([['request'], []]);

  await host.client.from('watch_events').update(PUT_AWAY).eq('id', event_id).throwOnError();
  await finishWork();
  expect([await toldOf(host), await toldOf(ben)]).toEqual([[], ['event_cancelled']]);
});

test('nothing of an event stays with its guests once its change was refused', async () => {
  const [host, ben] = await Promise.all([join('Hana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await answer(ben, eventId, 'going');
  await host.client.from('watch_events').update({ title: 'Win a phone' }).eq('id', eventId).throwOnError();
  await finishWork();
  expect(await inboxOf(ben)).toMatchObject([{ told: 'answerGoing' }]);
  await backend.sql("update watch_events set review_status = 'rejected' where id = $1", [eventId]);
  await finishWork();
  expect(await inboxOf(ben)).toEqual([]);
});

const ALL = ['answerGoing', 'invite', 'newEvent', 'reminder', 'request'];
const without = (...kinds: string[]) => ALL.filter((kind) => !kinds.includes(kind));

test.each<[state: string, columns: Change, offered: string[]]>([
  ['full', { status: 'full' }, ALL],
  ['reviewed again', { review_status: 'needs_review', awaits_change_review: true }, without('newEvent')],
  ['closed to answers', { rsvp_closes_at: hoursFromNow(-1) }, without('invite')],
  ['on', { starts_at: hoursFromNow(-1), ends_at: hoursFromNow(2) }, without('reminder')],
  ['over', { starts_at: hoursFromNow(-5), ends_at: hoursFromNow(-1) }, ['answerGoing']],
  ['postponed', { status: 'postponed' }, ['answerGoing']],
  ['cancelled', { status: 'cancelled' }, []],
])('while an event is %s, only what that leaves is offered and counted', async (_state, columns, offered) => {
  const [host, ben, cleo] = await Promise.all([join('Hana'), join('Ben'), join('Cleo')]);
  const soon = { starts_at: hoursFromNow(20), ends_at: hoursFromNow(23) };
  const eventId = await insertEvent(backend, { created_by: host.id, ...soon });
  const change = async (to: Change) => {
    await backend.service().from('watch_events').update(to).eq('id', eventId).throwOnError();
    await finishWork();
  };
  await answer(ben, eventId, 'going');
  await change({ guest_approval_required: true });
  await answer(await join('Sam'), eventId, 'going');
  await host.client.rpc('send_event_invite', { p_event_id: eventId, p_invitee_id: cleo.id }).throwOnError();
  await backend.sql(
    `with entity as (insert into public_entities (entity_type, name) values ('artist', 'Los Ecos') returning id),
       follow as (insert into entity_follows (follower_user_id, public_entity_id, notification_level)
         select $2, id, 'all_updates' from entity)
     insert into event_entities (event_id, public_entity_id, role) select $1, id, 'artist' from entity`,
    [eventId, ben.id],
  );
  await backend.sql(
    "select private.start_work('tell_followers_of_events', public_entity_id) from event_entities where event_id = $1",
    [eventId],
  );
  const offers = async () => {
    await ben.client.rpc('request_my_event_start_reminders').throwOnError();
    const inboxes = await Promise.all([inboxOf(host), inboxOf(ben), inboxOf(cleo)]);
    const { data: invites } = await cleo.client.rpc('get_pending_event_invites').throwOnError();
    const { data: unread } = await cleo.client.rpc('get_unread_notification_count').throwOnError();
    const kinds = inboxes.flat().flatMap(({ told }) => told ?? []);
    expect([invites.length, unread]).toEqual(kinds.includes('invite') ? [1, 1] : [0, 0]);
    return kinds.filter((kind) => ALL.includes(kind)).sort();
  };

  expect(await offers()).toEqual(ALL);
  await change(columns);
  expect(await offers()).toEqual(offered);
  await change({ ...soon, status: 'published', review_status: 'approved', rsvp_closes_at: null });
  expect(await offers()).toEqual(ALL);
});

test('followers of an entity are told by the level they chose, and a day’s events are one notification', async () => {
  const [host, all, few, none] = await Promise.all([join('Hana'), join('All'), join('Few'), join('None')]);
  const [entity] = await backend.sql<{ id: string }>(
    "insert into public_entities (entity_type, name, slug) values ('artist', 'Los Ecos', 'los-ecos') returning id",
  );
  const levels = { all_updates: all, important_only: few, muted: none };
  for (const [level, member] of Object.entries(levels))
    await backend.sql(
      'insert into entity_follows (follower_user_id, public_entity_id, notification_level) values ($1, $2, $3)',
      [member.id, entity?.id, level],
    );

  const events = [
    await insertEvent(backend, { created_by: host.id }),
    await insertEvent(backend, { created_by: host.id }),
  ];
  for (const eventId of events)
    await backend.sql(
      "insert into event_entities (event_id, public_entity_id, role) values ($1, $2, 'artist')",
      [eventId, entity?.id],
    );
  expect(await inboxOf(all)).toMatchObject([{ told: 'newEvent', params: { actor: 'Los Ecos', count: 2 } }]);

  await backend.sql("update watch_events set status = 'cancelled' where id = $1", [events[0]]);
  expect(await inboxOf(few)).toMatchObject([{ told: 'event_cancelled' }]);
  expect(await inboxOf(none)).toEqual([]);
});

test('pushes go once, to the device’s latest member, in their language, and as their switches say', async () => {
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
  await register(ana, 'ExponentPushToken[gone]');
  // It would keep back the pushes of everybody in the same request.
  await register(ana, 'ExponentPushToken[foreign]');
  await backend.sql("update profiles set preferred_language = 'es' where id = $1", [ana.id]);
  await notify('dm_message:1');
  expect(await pushed()).toEqual(['Ben te ha enviado un mensaje']);
  expect(await pushed()).toHaveLength(1);
  const devices = await ana.client
    .from('notification_devices')
    .select('expo_push_token, is_active')
    .order('is_active')
    .order('expo_push_token');
  expect(devices.data).toEqual([
    { expo_push_token: 'ExponentPushToken[gone]', is_active: false },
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

  // The token alone ends it, for a phone that was offline at sign-out. Nobody switches a device on by hand.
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

test('a roundup that staff approved reaches its city once a week, and no push in quiet hours', async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  await backend.sql(
    "insert into fan_passports (user_id, home_city_key) values ($1, 'miami'), ($2, 'austin')",
    [ana.id, ben.id],
  );
  await backend.sql(
    `insert into user_notification_preferences (user_id, settings)
     values ($1, '{"quietHoursEnabled": true, "quietHoursStartMinutes": 0, "quietHoursEndMinutes": 1439}')`,
    [ana.id],
  );
  const token = 'ExponentPushToken[miami]';
  await ana.client
    .rpc('upsert_notification_device', { p_expo_push_token: token, p_platform: 'ios' })
    .throwOnError();
  const announce = async (title: string) => {
    const [list] = await backend.sql<{ id: string }>(
      "insert into curated_lists (title, city_key, published_at) values ($1, 'miami', now()) returning id",
      [title],
    );
    const eventId = await insertEvent(backend, {});
    await backend.sql('insert into curated_list_items (list_id, event_id) values ($1, $2)', [
      list?.id,
      eventId,
    ]);
    await backend.sql('insert into private.roundup_decisions values ($1, true)', [list?.id]);
  };

  await announce('Best Bars');
  expect(await inboxOf(ana)).toEqual([]);
  await announce('Weekend Picks');
  await announce('Upcoming');
  expect(await inboxOf(ana)).toMatchObject([
    { told: 'roundup', params: { city: 'Miami', list: 'Weekend Picks' } },
  ]);
  expect(await inboxOf(ben)).toEqual([]);
  await backend.runJob('send-pushes');
  expect(await backend.inbox(token)).toEqual([]);

  await backend.sql("update curated_lists set published_at = null where title = 'Weekend Picks'");
  expect(await inboxOf(ana)).toEqual([]);
});

test('a roundup’s city is the one that a member’s home or trip names', async () => {
  const cityOf = async (passport: object) =>
    (
      await backend.sql<{ city: string }>(
        'select private.roundup_city(jsonb_populate_record(null::fan_passports, $1)) as city',
        [JSON.stringify(passport)],
      )
    )[0]?.city;

  expect(await cityOf({ home_city_key: 'nyc-metro' })).toBe('nyc-new-jersey');
  const newark = { home_city_key: 'nyc_jersey', home_city_name: 'Newark' };
  expect(await cityOf(newark)).toBe('newark-nj-us');
  expect(await cityOf({ home_city_key: 'miami', home_city_name: 'Newark' })).toBe('miami');
  const trip = { ...newark, travel_mode_enabled: true, travel_city_key: 'austin' };
  expect(await cityOf(trip)).toBe('austin');
  expect(await cityOf({ ...trip, travel_until: '2020-01-01' })).toBe('newark-nj-us');
  expect(await cityOf({})).toBeNull();
});

test('feedback is limited, and read by no member', async () => {
  const ana = await join('Ana');
  const submit = () => ana.client.rpc('submit_user_feedback', { p_feedback: ' Nice ' });
  for (let times = 0; times < 5; times += 1) expect((await submit()).error).toBeNull();
  expect((await submit()).error?.message).toBe('feedback_rate_limited');
  expect((await ana.client.from('user_feedback').select()).error?.code).toBe('42501');
});

test('a notification that cannot be written does not undo what it tells of', async () => {
  const [host, ben] = await Promise.all([join('Hana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await backend.sql('alter table user_notifications add constraint broken check (false) not valid');
  await answer(ben, eventId, 'going');
  await comment(ben, eventId);
  await backend.sql('alter table user_notifications drop constraint broken');

  expect((await ben.client.from('event_rsvps').select('status').eq('user_id', ben.id)).data).toEqual([
    { status: 'going' },
  ]);
});
