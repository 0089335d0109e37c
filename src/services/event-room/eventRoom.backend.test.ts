import { randomUUID } from 'node:crypto';

import { featureFlags } from '@config/featureFlags';
import { joinChannel } from '@dev/backend/testing/channels';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { delay } from '@/core/async/timeout';
import { getSupabase } from '@/core/backend/client';
import { readPresenceSnapshot } from '@/domain/event-room/presence';

import {
  getEventChatNotificationsMuted,
  getEventChatUnreadCount,
  markEventChatRead,
  setEventChatNotificationsMuted,
} from './chatState';
import { fetchGuestHub } from './guestHub';
import { joinWaitlist, publishHostUpdate, saveGuestResponse } from './guestHubWrites';
import { checkEventRoomAccess } from './roomAccess';
import { fetchEventRoomMedia } from './roomMedia';
import { createEventRoomPlan, fetchEventRoomPlans, softDeleteEventRoomPlan } from './roomPlans';
import { subscribeEventRoomPresence } from './roomPresence';

const app = setUpApp();
const { backend } = app;
const going = (plusOnes = 0) => ({
  status: 'going' as const,
  plusOnes,
  visibility: 'event_only' as const,
  guestNames: [],
});

test('a plan is visible only to its audience, and only its author can remove it', async () => {
  const eventId = await insertEvent(backend);
  const author = await app.signInNewMember();
  const [follower, stranger] = [await backend.createMember(), await backend.createMember()];
  await follower.client
    .from('user_follows')
    .insert({ user_id: follower.id, subject_type: 'user', subject_key: author.id, display_name: 'Author' })
    .throwOnError();
  let planId = '';
  for (const visibility of ['private', 'followers', 'event'] as const) {
    const created = await createEventRoomPlan({ eventId, planType: 'other', title: visibility, visibility });
    planId = created.ok ? created.data.id : '';
  }
  const seenBy = async (member: typeof author) => {
    await app.signIn(member);
    const plans = await fetchEventRoomPlans(eventId);
    return plans.ok && plans.data.map(({ title }) => title);
  };

  expect(await seenBy(follower)).toEqual(['event', 'followers']);
  expect(await seenBy(stranger)).toEqual(['event']);
  const forced = await stranger.client
    .from('event_room_plans')
    .update({ deleted_at: 'now' }, { count: 'exact' })
    .eq('id', planId);
  expect(forced.count).toBe(0);

  expect(await seenBy(author)).toEqual(['event', 'followers', 'private']);
  device.loseReplies('PATCH /rest/v1/event_room_plans', 1);
  expect(await softDeleteEventRoomPlan(planId)).toMatchObject({ error: { isUnanswered: true } });
  expect(await softDeleteEventRoomPlan(planId)).toMatchObject({ error: { code: 'NOT_FOUND' } });
  expect((await stranger.client.from('event_room_plans').select().eq('event_id', eventId)).data).toEqual([]);
});

test('a plan that is posted again after a lost response is stored once, with the latest audience', async () => {
  const eventId = await insertEvent(backend);
  const author = await app.signInNewMember();
  const plan = { id: randomUUID(), eventId, planType: 'other', title: 'Drinks first' } as const;
  device.loseReplies('post_event_room_plan', 2);
  expect(await createEventRoomPlan(plan)).toMatchObject({ ok: false });
  await createEventRoomPlan({ ...plan, visibility: 'private' });

  await app.signIn(await backend.createMember());
  expect(await fetchEventRoomPlans(eventId)).toMatchObject({ data: [] });
  await app.signIn(author);
  expect(await fetchEventRoomPlans(eventId)).toMatchObject({
    data: [{ id: plan.id, visibility: 'private' }],
  });
});

test('a private room refuses strangers who enter it, post a plan or join its channel', async () => {
  const host = await backend.createMember();
  const eventId = await insertEvent(backend, { visibility: 'private', created_by: host.id });
  const stranger = await app.signInNewMember();
  const join = ({ client }: typeof host) =>
    joinChannel(client.channel(`event-room:${eventId}`, { config: { private: true } }));

  expect(await checkEventRoomAccess(eventId, stranger.id)).toBe('denied');
  expect(await checkEventRoomAccess(eventId, host.id)).toBe('unavailable');
  expect((await createEventRoomPlan({ eventId, planType: 'other' })).ok).toBe(false);
  await expect(join(stranger)).rejects.toBeDefined();
  await join(host);
});

test('after ten quick messages, everybody still counts as present, and nobody as typing', async () => {
  const eventId = await insertEvent(backend);
  const watcher = await backend.createMember();
  const room = await joinChannel(
    watcher.client
      .channel(`event-room:${eventId}`, { config: { private: true, presence: { key: watcher.id } } })
      .on('presence', { event: 'sync' }, () => undefined),
  );
  const seen = () => Object.values(readPresenceSnapshot(room.presenceState()).members);
  const { id } = await app.signInNewMember();
  const typist = subscribeEventRoomPresence(eventId, id, () => undefined);
  typist.setDisplayName('Ana');
  await eventually(() => expect(seen()).toMatchObject([{ displayName: 'Ana', typing: false }]));

  for (let message = 1; message <= 10; message++) {
    typist.setTyping(true);
    await delay(50);
    typist.setTyping(false);
  }
  await delay(500);
  await eventually(() => expect(seen()).toMatchObject([{ displayName: 'Ana', typing: false }]));
  expect(getSupabase().getChannels()).toMatchObject([{ state: 'joined' }]);
  typist.unsubscribe();
});

test('in the room of a draft event, its creator is told to wait', async () => {
  const { id } = await app.signInNewMember();
  expect(
    await checkEventRoomAccess(await insertEvent(backend, { created_by: id, status: 'draft' }), id),
  ).toBe('host_pending');
});

test('the room’s media include the clips of a broadcast that was linked to the event only afterwards', async () => {
  const eventId = await insertEvent(backend);
  const host = await backend.createMember();
  const [live] = await backend.sql<{ id: string }>(
    `insert into pulse_live_sessions (created_by, title, city_key) values ($1, 'Encore', 'austin') returning id`,
    [host.id],
  );
  await backend.sql(
    `insert into pulse_clips (creator_id, content_kind, media_url, caption, event_id, live_session_id, created_at)
     select $1, 'clip', 'https://cdn.example.com/clip.mp4', caption, event_id::uuid, live_id::uuid, now() - age::interval
     from (values ('Doors', $2, null, '3 hours'), ('On air', null, $3, '2 hours'), ('Both', $2, $3, '1 hour'))
       as clips (caption, event_id, live_id, age)`,
    [host.id, eventId, live?.id],
  );
  const listTitles = async () => {
    const media = await fetchEventRoomMedia(eventId);
    return media.ok && media.data.flatMap(({ kind, title }) => (kind === 'live' ? [] : title));
  };

  await app.signIn(await backend.createMember());
  expect(await listTitles()).toEqual(['Both', 'Doors']);
  await host.client.from('pulse_live_sessions').update({ event_id: eventId }).eq('created_by', host.id);
  expect(await listTitles()).toEqual(['Both', 'On air', 'Doors']);
});

test('a full event adds new guests to the waitlist, but not one who is already going', async () => {
  const eventId = await insertEvent(backend, { listed_capacity: 2, plus_ones_allowed: true });
  await app.signInNewMember();
  await saveGuestResponse(eventId, { ...going(1), guestNames: ['Iris'] });
  expect(await saveGuestResponse(eventId, going(2))).toMatchObject({ error: { message: 'event_full' } });
  expect(await joinWaitlist(eventId)).toMatchObject({ data: { status: 'going' } });
  expect(await fetchGuestHub(eventId)).toMatchObject({
    data: { myRsvp: { status: 'going', guestNames: ['Iris'] } },
  });

  await app.signInNewMember();
  await saveGuestResponse(eventId, going());
  expect(await fetchGuestHub(eventId)).toMatchObject({
    data: { canManage: false, myRsvp: { status: 'waitlist' }, guests: [{ guestNames: [] }, {}] },
  });
});

test.each(['before', 'at the same moment'])(
  'an RSVP keeps changes that another device made %s',
  async (moment) => {
    const eventId = await insertEvent(backend, { plus_ones_allowed: true });
    await app.signInNewMember();
    const answerElsewhere = () => saveGuestResponse(eventId, { ...going(2), guestNames: ['Iris', 'Max'] });
    if (moment === 'before') await answerElsewhere();
    else
      device.interceptNextRequest('POST /rest/v1/event_rsvps', async (send) => {
        await answerElsewhere();
        return send();
      });
    await saveGuestResponse(eventId, { visibility: 'private' });
    expect(await fetchGuestHub(eventId)).toMatchObject({
      data: { myRsvp: { status: 'going', visibility: 'private', guestNames: ['Iris', 'Max'] } },
    });
  },
);

test('an RSVP whose response got lost is stored, including the name of the plus-one', async () => {
  const [full, eventId] = [
    await insertEvent(backend, { status: 'full' }),
    await insertEvent(backend, { plus_ones_allowed: true }),
  ];
  await app.signInNewMember();
  const loseReply = (method: string) =>
    device.interceptNextRequest(`${method} /rest/v1/event_rsvps`, async (send) => {
      await send();
      throw new TypeError('Network request failed');
    });

  loseReply('POST');
  expect(await joinWaitlist(full)).toMatchObject({ ok: true });
  await saveGuestResponse(eventId, going());
  loseReply('PATCH');
  expect(await saveGuestResponse(eventId, { ...going(1), guestNames: ['Iris'] })).toMatchObject({ ok: true });
  expect(await fetchGuestHub(eventId)).toMatchObject({
    data: { myRsvp: { status: 'going', plusOnes: 1, guestNames: ['Iris'] } },
  });
});

test('only a host can publish an update, and sending it twice stores it once', async () => {
  const host = await app.signInNewMember();
  const eventId = await insertEvent(backend, { created_by: host.id });
  const id = randomUUID();
  device.loseReplies('POST /rest/v1/content_comments', 1);
  expect([
    await publishHostUpdate(eventId, 'Doors at 8', id),
    await publishHostUpdate(eventId, 'Doors at 8', id),
  ]).toMatchObject([{ ok: true }, { ok: true }]);

  await app.signInNewMember();
  expect(await publishHostUpdate(eventId, 'Cancelled!', randomUUID())).toMatchObject({
    error: { code: 'RLS_DENIED' },
  });
  expect(await fetchGuestHub(eventId)).toMatchObject({ data: { updates: [{ id }] } });
});

test('the unread count and the mute setting of an event’s chat need a feature flag, and don’t overwrite each other', async () => {
  const eventId = await insertEvent(backend);
  const other = await backend.createMember();
  await other.client
    .from('content_comments')
    .insert({ user_id: other.id, content_type: 'event', content_id: eventId, body: 'Hi' });
  const member = await app.signInNewMember();
  expect(await getEventChatUnreadCount(eventId)).toMatchObject({
    error: { message: 'event_chat_feature_disabled' },
  });
  expect(
    (await member.client.from('content_comments').delete({ count: 'exact' }).eq('content_id', eventId)).count,
  ).toBe(0);

  jest.replaceProperty(featureFlags, 'enableCrewMessaging', true);
  const readState = () =>
    Promise.all([getEventChatUnreadCount(eventId), getEventChatNotificationsMuted(eventId)]);
  expect(await readState()).toMatchObject([{ data: 1 }, { data: true }]);
  await setEventChatNotificationsMuted(eventId, false);
  await markEventChatRead(eventId);
  expect(await readState()).toMatchObject([{ data: 0 }, { data: false }]);
});
