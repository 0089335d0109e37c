import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { createInboxes } from './inboxes';

const backend = setUpTestBackend();
const { finishWork, join, inboxOf, readAll, comment, answer } = createInboxes(backend);
const keysOf = async (member: Member) => (await inboxOf(member)).map(({ key }) => key).sort();

test('a co-host gets notifications with unreviewed texts only after opening the event', async () => {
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
  await finishWork();
  const naming = { told: 'coHost', params: { actor: 'Hana', target: 'Rooftop Salsa' } };
  expect(await inboxOf(named)).toMatchObject([naming]);
  await named.client.rpc('record_event_view', { p_event_id: event_id }).throwOnError();
  await comment(host, event_id, { is_host_announcement: true });
  await finishWork();
  expect(await inboxOf(named)).toMatchObject([
    { told: 'event_announcement', link: `oravine://event/${event_id}/comments` },
    naming,
  ]);
});

test('several people who do the same thing cause a single notification, and a person who withdraws disappears from it', async () => {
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

  // Withdrawing and repeating the same RSVP causes no new notification.
  await readAll(host);
  await answer(cleo, eventId, 'not_going');
  expect(await inboxOf(host)).toMatchObject([{ status: 'read', params: { actor: 'Ben', count: 1 } }]);
  expect(await inboxOf(cleo)).toEqual([]);
  await answer(cleo, eventId, 'going');
  expect(await inboxOf(host)).toMatchObject([{ status: 'read', params: { count: 2 } }]);

  // If two guests withdraw at the same moment, a job may update the notification later. So wait for the job.
  await Promise.all([answer(ben, eventId, 'not_going'), answer(cleo, eventId, 'not_going')]);
  await finishWork();
  expect(await inboxOf(host)).toEqual([]);
});

test('each comment, reply, reaction or like causes one notification, for the member whom it concerns', async () => {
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
  // The notification must not reveal who has liked the item.
  const [likes] = await backend.sql<{ metadata: object }>(
    "select metadata from user_notifications where metadata ->> 'notification_key' = $1",
    [`content_likes:${eventId}`],
  );
  expect(JSON.stringify(likes)).not.toMatch(new RegExp(`Cleo|${cleo.id}`));

  await ben.client.from('content_comments').delete().eq('id', first.id).throwOnError();
  expect(await inboxOf(ben)).toEqual([]);
  expect(await keysOf(host)).toEqual([`content_likes:${eventId}`]);
});

test('a notification shows the current names of people, events and groups', async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: ana.id, title: 'Fado' });
  const { data: crew } = await ana.client.rpc('create_crew', { p_name: 'Night owls' }).throwOnError();
  await backend.sql('insert into dm_conversation_participants (conversation_id, user_id) values ($1, $2)', [
    crew,
    ben.id,
  ]);
  await ana.client
    .from('dm_messages')
    .insert({ conversation_id: crew, sender_id: ana.id, body: 'Hello' })
    .throwOnError();
  await answer(ben, eventId, 'going');
  await backend.sql(
    `with people as (update profiles set display_name = 'Zadie' where id = $1),
       groups as (update dm_conversations set group_name = 'Early birds' where id = $2)
     update watch_events set title = 'Salsa' where id = $3`,
    [ana.id, crew, eventId],
  );

  const { data } = await ben.client.rpc('get_my_notifications').throwOnError();
  const told = data.map(({ title, metadata }) => ({
    title,
    ...(metadata as { told: string; i18n_params: object }),
  }));
  expect(told).toEqual(
    expect.arrayContaining([
      expect.objectContaining({
        told: 'groupMessage',
        title: 'Zadie sent you a message',
        i18n_params: { actor: 'Zadie', target: 'Early birds' },
      }),
      expect.objectContaining({ told: 'answerGoing', i18n_params: { target: 'Salsa' } }),
    ]),
  );
});

test('removing a post also removes the notifications about it', async () => {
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

test('blocking a member or deleting their account removes the notifications that they caused, and prevents new ones', async () => {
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

test("a member is notified of a like, and an error in that notification is logged but doesn't undo the like", async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  const like = (by: Member, { id }: Member) =>
    by.client.rpc('like_profile', { p_target_user_id: id }).throwOnError();
  await like(ben, ana);
  expect(await inboxOf(ana)).toMatchObject([{ told: 'profileLike', params: { actor: 'Ben' } }]);

  await backend.sql('alter table private.profile_likes rename liker_id to liker');
  await backend.sql('insert into private.profile_likes (liker, liked_id) values ($1, $2)', [ana.id, ben.id]);
  await backend.sql('alter table private.profile_likes rename liker to liker_id');
  expect(await backend.takeWarnings()).toEqual([
    expect.stringMatching(/^notify_of_profile_like failed: .*"liker_id"/),
  ]);
  expect(await backend.sql('select from private.profile_likes where liker_id = $1', [ana.id])).toHaveLength(
    1,
  );
});

test("if a notification can't be written, the action that caused it still succeeds", async () => {
  const [host, ben] = await Promise.all([join('Hana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await backend.sql('alter table user_notifications add constraint broken check (false) not valid');
  await answer(ben, eventId, 'going');
  await comment(ben, eventId);
  await backend.sql('alter table user_notifications drop constraint broken');
  expect(await backend.takeWarnings()).toContainEqual(
    expect.stringMatching(/^Notifying .* of comment_on_content:.* failed: .*"broken"/),
  );

  expect((await ben.client.from('event_rsvps').select('status').eq('user_id', ben.id)).data).toEqual([
    { status: 'going' },
  ]);
});

test("one member can't fill another's inbox or make their phone ring all night, but reactions don't silence news", async () => {
  const [host, guest] = await Promise.all([join('Hana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id, guest_approval_required: true });
  await answer(guest, eventId, 'going');
  const [rsvp] = await backend.sql<{ id: string }>('select id from event_rsvps where event_id = $1', [
    eventId,
  ]);
  const countRings = async () =>
    (
      await backend.sql(
        `update private.pushes set due_at = null, sent_at = now()
         from user_notifications n
         where n.id = notification_id and user_id = $1 and due_at is not null
           and metadata ->> 'notification_key' not like 'badge_earned:%'
         returning 1`,
        [guest.id],
      )
    ).length;
  await countRings();

  await backend.sql(
    `insert into content_comments (user_id, content_type, content_id, body)
     select $1, 'event', $2, 'Hello' from generate_series(1, 40)`,
    [guest.id, eventId],
  );
  for (const order of ['id', 'id desc'])
    await backend.sqlAs(host)(
      `insert into content_comment_reactions (user_id, comment_id, reaction)
       select auth.uid(), id, '🔥' from content_comments where user_id = $1 order by ${order} limit 20`,
      [guest.id],
    );
  expect(await inboxOf(guest, "metadata ->> 'told' = 'reaction'")).toHaveLength(30);
  expect(await countRings()).toBe(10);
  const { data: question } = await comment(guest, eventId);
  await comment(host, eventId, { parent_comment_id: question.id });
  expect(await countRings()).toBe(1);

  const follow = { user_id: host.id, subject_type: 'user', subject_key: guest.id };
  await host.client.from('user_follows').insert(follow).throwOnError();
  const friend = await join('Cleo');
  const { data: crewId } = await host.client.rpc('create_crew', { p_name: 'Fado' }).throwOnError();
  await backend.sql(
    'insert into dm_conversation_participants (conversation_id, user_id) select $1, unnest($2::uuid[])',
    [crewId, [guest.id, friend.id]],
  );
  const ringFor = async (...senders: Member[]) => {
    let count = 0;
    for (const { id, client } of senders) {
      await client
        .from('dm_messages')
        .insert({ conversation_id: crewId, sender_id: id, body: 'Where are you?' })
        .throwOnError();
      count += await countRings();
    }
    return count;
  };
  // Three friends chat all day. Then one of them doesn't answer any more.
  let rings = 0;
  for (let turn = 0; turn < 12; turn++) {
    rings += await ringFor(host, friend);
    await backend.sql(
      "update user_notifications set status = 'dismissed' where metadata ->> 'told' = 'groupMessage'",
    );
  }
  expect(rings).toBe(24);
  expect(await ringFor(...Array<Member>(15).fill(host))).toBe(11);

  // Each decision replaces the same unread notification.
  const decide = (p_decision: string) =>
    host.client.rpc('respond_to_guest_request', { p_rsvp_id: rsvp?.id ?? '', p_decision }).throwOnError();
  rings = 0;
  for (let turn = 0; turn < 12; turn++) {
    await decide(turn % 2 ? 'approved' : 'denied');
    rings += await countRings();
  }
  expect(rings).toBe(10);
  await readAll(guest);
  await decide('denied');
  await decide('approved');
  expect(await countRings()).toBe(1);

  // Guests hear everything that happens on a long festival day.
  rings = 0;
  for (let turn = 0; turn < 12; turn++) {
    await comment(host, eventId, { is_host_announcement: true });
    await finishWork();
    rings += await countRings();
  }
  expect(rings).toBe(12);
  await host.client.from('watch_events').update({ status: 'cancelled' }).eq('id', eventId).throwOnError();
  await finishWork();
  expect(await inboxOf(guest, "metadata ->> 'told' = 'event_cancelled'")).toHaveLength(1);
  expect(await countRings()).toBe(1);

  // After a block, guests still hear of changes, but not all day.
  const nextId = await insertEvent(backend, { created_by: host.id });
  await answer(guest, nextId, 'going');
  await guest.client.from('user_blocks').insert({ blocker_id: guest.id, blocked_id: host.id }).throwOnError();
  await countRings();
  rings = 0;
  for (let turn = 0; turn < 12; turn++) {
    const starts_at = hoursFromNow(25 + turn);
    await host.client.from('watch_events').update({ starts_at }).eq('id', nextId).throwOnError();
    await finishWork();
    rings += await countRings();
  }
  expect(rings).toBe(10);
});

test.each([
  ['a new member', 'austin', 'insert into fan_passports (user_id) values ($1)', 0],
  ['a verified member', 'miami', 'update profiles set is_verified = true where id = $1', 1],
  [
    'the creator of an approved event there',
    'boston',
    `insert into watch_events (created_by, title, starts_at, city_key) values ($1, 'Gig', now() + interval '1 day', 'boston')`,
    1,
  ],
])('a broadcast of %s tells the city or not', async (_name, city_key, prepare, count) => {
  const [host, neighbour] = await Promise.all([join('Hana'), join('Ben')]);
  await backend.sql(prepare, [host.id]);
  await backend.sql('insert into fan_passports (user_id, home_city_key) values ($1, $2)', [
    neighbour.id,
    city_key,
  ]);
  const live = { created_by: host.id, title: 'Soundcheck', city_key };
  const { data } = await host.client
    .from('pulse_live_sessions')
    .insert(live)
    .select('id')
    .single()
    .throwOnError();
  await host.client.rpc('notify_go_live_started', { p_session_id: data.id }).throwOnError();
  await finishWork();
  expect(await inboxOf(neighbour)).toHaveLength(count);
});
