import { withConnection } from '@dev/backend/postgres/connections';
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert, TablesUpdate } from '@/core/backend/database.generated';

import { createInboxes } from './inboxes';

const backend = setUpTestBackend();
const { finishWork, join, inboxOf, readAll, comment, answer } = createInboxes(backend);

test('guests are told of changes at once, and reminded only of the current start time', async () => {
  const [host, ben, stranger] = await Promise.all([join('Hana'), join('Ben'), join('Sam')]);
  const eventId = await insertEvent(backend, {
    created_by: host.id,
    starts_at: hoursFromNow(3),
    ends_at: hoursFromNow(9),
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
  // A dismissed reminder must not return.
  await host.client
    .from('user_notifications')
    .update({ status: 'dismissed' })
    .eq('user_id', host.id)
    .throwOnError();
  expect((await host.client.rpc('request_my_event_start_reminders')).data).toBe(0);
  expect(await ofEvent(host)).toEqual([]);

  // The new title must be reviewed first, but guests see the new time immediately.
  await host.client
    .from('watch_events')
    .update({ starts_at: hoursFromNow(5), title: 'Fado by the river' })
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
  expect(
    await backend.sql("select from user_notifications where user_id = $1 and metadata::text like '%Fado%'", [
      ben.id,
    ]),
  ).toEqual([]);
  await readAll(ben);
  await backend.sql("update watch_events set review_status = 'approved' where id = $1", [eventId]);
  expect(await inboxOf(ben, "status = 'unread'")).toEqual([]);
  expect(new Set(await ofEvent(ben))).toEqual(new Set(['event_time', 'reminder']));

  await host.client
    .from('watch_events')
    .update({ starts_at: hoursFromNow(6) })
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
  [
    'a new time and place',
    [{ starts_at: hoursFromNow(30), venue_name: 'Queens Town Hall' }],
    'event_time_place',
  ],
  [
    'a new time, and then a new place',
    [{ starts_at: hoursFromNow(30) }, { venue_name: 'Queens Town Hall' }],
    'event_time_place',
  ],
  [
    'a new time and place, and then another time',
    [{ starts_at: hoursFromNow(30), venue_name: 'Queens Town Hall' }, { starts_at: hoursFromNow(31) }],
    'event_time_place',
  ],
  ['a new title', [{ title: 'Salsa on the roof' }], undefined],
  ['its postponement', [{ status: 'postponed' }], 'event_postponed'],
  ['its return on the same date', [{ status: 'postponed' }, { status: 'published' }], 'event_time'],
  [
    'its return at another place',
    [{ status: 'postponed' }, { venue_name: 'Queens Town Hall' }, { status: 'published' }],
    'event_time_place',
  ],
  [
    'a new place just before its postponement',
    [{ venue_name: 'Queens Town Hall' }, { status: 'postponed' }, { status: 'published' }],
    'event_time_place',
  ],
  ['its cancellation', [{ status: 'cancelled' }], 'event_cancelled'],
  ['its cancellation, and then its removal', [{ status: 'cancelled' }, PUT_AWAY], 'event_cancelled'],
  ['its removal from the lists', [PUT_AWAY], 'event_cancelled'],
  ['its deletion', [{ status: 'deleted' }], 'event_cancelled'],
  ['its removal by staff', [{ status: 'removed' }], 'event_cancelled'],
  ['its deletion after it is over', [{ starts_at: hoursFromNow(-9) }, { status: 'deleted' }], undefined],
])(
  'guests and the waitlist get the right notification, or none, about %s, even during a review',
  async (_name, changes, told) => {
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
        // The notification has no link if the guest can't open the event any more.
        const { data: event } = await guest.client.from('watch_events').select('id').eq('id', eventId);
        if (told) expect(news[0]?.entity_id).toBe(event?.length ? eventId : null);
      }
      // The host knows of their own changes, but not of a removal by staff.
      const hostsNews = await inboxOf(host, `metadata ->> 'notification_key' = 'event_cancelled:${eventId}'`);
      expect(hostsNews).toHaveLength(changes.some(({ status }) => status === 'removed') ? 1 : 0);
    }
  },
);

test.each<[blocker: string, end: string, Change]>([
  ['guest', 'cancelled', { status: 'cancelled' }],
  ['host', 'hidden', PUT_AWAY],
])(
  'after a block by the %s, a guest of a public event is still told that it moves or is %s, but gets no other notices',
  async (blocker, _, end) => {
    const [host, ben] = await Promise.all([join('Hana'), join('Ben')]);
    const eventId = await insertEvent(backend, { created_by: host.id });
    await answer(ben, eventId, 'going');
    const [by, blocked] = blocker === 'guest' ? [ben, host] : [host, ben];
    const change = (columns: Change) =>
      host.client.from('watch_events').update(columns).eq('id', eventId).throwOnError();
    const news = async () => {
      await finishWork();
      await backend.runJob('remind-of-starts');
      await ben.client.rpc('request_my_event_start_reminders').throwOnError();
      return (
        await inboxOf(ben, `metadata ->> 'notification_key' ~ '^(match_reminder|event_(update|cancelled)):'`)
      ).map(({ told }) => told);
    };

    await change({ venue_name: 'Queens Town Hall' });
    await finishWork();
    await by.client.from('user_blocks').insert({ blocker_id: by.id, blocked_id: blocked.id }).throwOnError();
    await comment(host, eventId, { is_host_announcement: true });
    expect(await news()).toEqual(['event_place']);
    // The new title must be reviewed first.
    await change({ starts_at: hoursFromNow(20), title: 'Fado by the river' });
    expect(await news()).toEqual(['event_time_place']);
    await change(end);
    expect(await news()).toEqual(['event_cancelled']);
  },
);

test('guests still read that an event is cancelled after its host has closed the account', async () => {
  const [host, ben] = await Promise.all([join('Hana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await answer(ben, eventId, 'going');
  await host.client.from('watch_events').update(PUT_AWAY).eq('id', eventId).throwOnError();
  await finishWork();
  await backend.service().auth.admin.deleteUser(host.id);
  await finishWork();
  expect(await inboxOf(ben)).toMatchObject([{ told: 'event_cancelled' }]);
});

test('the host is told too if staff remove an event, and if they restore it', async () => {
  const host = await join('Hana');
  const eventId = await insertEvent(backend, { created_by: host.id });
  for (const [status, told] of [
    ['removed', 'event_cancelled'],
    ['published', 'event_time'],
  ] as const) {
    await backend.service().from('watch_events').update({ status }).eq('id', eventId).throwOnError();
    await finishWork();
    expect(await inboxOf(host, `metadata ->> 'notification_key' ~ '${eventId}'`)).toMatchObject([{ told }]);
  }
});

test('guests are told if staff restore an event, and only once that it is cancelled if it is then hidden again', async () => {
  const [host, ben] = await Promise.all([join('Hana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await answer(ben, eventId, 'going');
  const restored = { status: 'published', visibility: 'public' };
  for (const [change, notice] of [
    [PUT_AWAY, { told: 'event_cancelled', entity_id: null }],
    [restored, { told: 'event_time', entity_id: eventId }],
    [PUT_AWAY, { told: 'event_cancelled', entity_id: null }],
  ] as const) {
    await backend.service().from('watch_events').update(change).eq('id', eventId).throwOnError();
    await finishWork();
    expect(await inboxOf(ben, `metadata ->> 'notification_key' ~ '${eventId}'`)).toMatchObject([notice]);
  }
});

test('when an event is hidden, members who requested a place are told that it is cancelled, and its hosts lose their notifications about guests', async () => {
  const [host, helper, ben] = await Promise.all([join('Hana'), join('Cleo'), join('Ben')]);
  const event_id = await insertEvent(backend, { created_by: host.id, guest_approval_required: true });
  const rights = { can_manage_guests: true };
  await host.client
    .from('event_hosts')
    .insert({ event_id, user_id: helper.id, ...rights })
    .throwOnError();
  await answer(ben, event_id, 'going');
  const toldOf = async (member: Member) => (await inboxOf(member)).map(({ told }) => told);
  expect([await toldOf(host), await toldOf(helper)]).toEqual([['request'], ['request', 'coHost']]);
  expect(await inboxOf(host)).toMatchObject([{ link: `oravine://event/${event_id}/guests` }]);

  await host.client.from('event_hosts').delete().match({ event_id, user_id: helper.id }).throwOnError();
  await finishWork();
  expect([await toldOf(host), await toldOf(helper)]).toEqual([['request'], []]);

  await host.client.from('watch_events').update(PUT_AWAY).eq('id', event_id).throwOnError();
  await finishWork();
  expect([await toldOf(host), await toldOf(ben)]).toEqual([[], ['event_cancelled']]);
});

test('guests see no notifications of an event whose change was refused, until it is approved or the host deletes it', async () => {
  const [host, helper, ben] = await Promise.all([join('Hana'), join('Lia'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await backend.sql('insert into event_hosts (event_id, user_id, has_opened) values ($1, $2, true)', [
    eventId,
    helper.id,
  ]);
  const rename = (title: string) =>
    host.client.from('watch_events').update({ title }).eq('id', eventId).throwOnError();
  const review = (status: string) =>
    backend.sql('update watch_events set review_status = $2 where id = $1', [eventId, status]);
  await answer(ben, eventId, 'going');
  await rename('Salsa Night');
  await review('approved');
  await rename('Win a phone');
  await finishWork();
  // The guests know the event by its last approved title.
  expect(await inboxOf(ben)).toMatchObject([{ told: 'answerGoing', params: { target: 'Salsa Night' } }]);
  expect(await inboxOf(host, "metadata ->> 'told' = 'guest'")).toMatchObject([
    { params: { target: 'Win a phone' } },
  ]);
  await host.client
    .from('watch_events')
    .update({ starts_at: hoursFromNow(40) })
    .eq('id', eventId)
    .throwOnError();
  await finishWork();
  await review('rejected');
  await finishWork();
  expect(await inboxOf(ben)).toEqual([]);

  await rename('Salsa Night');
  await review('approved');
  await finishWork();
  expect(await inboxOf(ben)).toMatchObject([{ told: 'event_time' }]);
  await review('rejected');
  await finishWork();
  expect(await inboxOf(ben)).toEqual([]);

  await host.client.from('watch_events').update({ status: 'cancelled' }).eq('id', eventId).throwOnError();
  await finishWork();
  expect(await inboxOf(helper, "metadata ->> 'told' = 'event_cancelled'")).toHaveLength(1);
  await host.client
    .from('watch_events')
    .update({ status: 'deleted', visibility: 'private' })
    .eq('id', eventId)
    .throwOnError();
  await finishWork();
  expect(await inboxOf(ben)).toMatchObject([{ told: 'event_cancelled', params: { target: 'Salsa Night' } }]);
});

test('a guest who was turned away doesn’t see the new title of a private event', async () => {
  const [host, ben, cy] = await Promise.all([join('Hana'), join('Ben'), join('Cy')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await Promise.all([ben, cy].map((guest) => answer(guest, eventId, 'going')));
  await backend.sql(`update watch_events set visibility = 'private' where id = $1`, [eventId]);
  await backend.sql(
    `update event_rsvps set approval_status = 'denied' where event_id = $1 and user_id = $2`,
    [eventId, ben.id],
  );
  await backend.sql(`update watch_events set title = 'Surprise for Zoe' where id = $1`, [eventId]);
  const namesFor = async (guest: Member) =>
    new Set((await inboxOf(guest, "metadata ? 'event_id'")).map(({ params }) => params?.target));
  expect(await namesFor(cy)).toEqual(new Set(['Surprise for Zoe']));
  expect(await namesFor(ben)).not.toContain('Surprise for Zoe');
});

test('a guest whose notification rows are locked is told a moment later that the event is cancelled', async () => {
  const [host, ben] = await Promise.all([join('Hana'), join('Ben')]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await answer(ben, eventId, 'going');
  const change = (update: TablesUpdate<'watch_events'>) =>
    host.client.from('watch_events').update(update).eq('id', eventId).throwOnError();
  await change({ starts_at: hoursFromNow(40) });
  await finishWork();
  await withConnection(backend.address.databaseUrl, async (slow) => {
    await slow.query('begin');
    await slow.query(`update user_notifications set status = 'read' where user_id = $1`, [ben.id]);
    await change({ status: 'cancelled' });
    await finishWork();
    await slow.query('commit');
  });
  expect((await inboxOf(ben)).map(({ told }) => told)).not.toContain('event_cancelled');
  await backend.sql(`update private.queued_work set next_turn_at = now() where task = 'send_late_notices'`);
  await finishWork();
  expect(await inboxOf(ben, "status = 'unread'")).toMatchObject([{ told: 'event_cancelled' }]);
});

const ALL = ['answerGoing', 'invite', 'newEvent', 'reminder', 'request'];
const without = (...kinds: string[]) => ALL.filter((kind) => !kinds.includes(kind));

test.each<[state: string, columns: Change, offered: string[]]>([
  ['full', { status: 'full' }, ALL],
  ['reviewed again', { review_status: 'needs_review', awaits_change_review: true }, without('newEvent')],
  ['past its RSVP deadline', { rsvp_closes_at: hoursFromNow(-1) }, without('invite')],
  ['happening now', { starts_at: hoursFromNow(-1), ends_at: hoursFromNow(2) }, without('reminder')],
  ['over', { starts_at: hoursFromNow(-5), ends_at: hoursFromNow(-1) }, ['answerGoing']],
  ['postponed', { status: 'postponed' }, ['answerGoing']],
  ['cancelled', { status: 'cancelled' }, []],
])(
  'for an event that is %s, members see only the notifications that still apply',
  async (_state, columns, offered) => {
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
      "select private.start_work('notify_followers_of_events', public_entity_id) from event_entities where event_id = $1",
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
  },
);

test('followers are notified according to their chosen level, and events that are announced on the same day share one notification', async () => {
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
  expect(await inboxOf(all, "metadata ->> 'told' = 'newEvent'")).toMatchObject([
    { entity_id: events[1], params: { count: 1 } },
  ]);

  // Followers weren't told that an event was hidden, so they aren't told either that it returns.
  for (const change of [PUT_AWAY, { status: 'published', visibility: 'public', title: 'Fado by the river' }])
    await host.client
      .from('watch_events')
      .update(change)
      .eq('id', events[1] ?? '')
      .throwOnError();
  await backend.sql("update watch_events set review_status = 'approved' where id = $1", [events[1]]);
  expect((await inboxOf(all)).map(({ told }) => told)).toEqual(['event_cancelled', 'newEvent']);
});
